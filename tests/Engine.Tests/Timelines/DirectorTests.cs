/*
 * Checks that a Director plays the tracks on its object together and cleans up however it ends.
 * The main scene has one track of each of five kinds, with clips that end by second 4; two tests
 * build smaller timelines of their own. The timeline is slowed by the Time.Scale it sets itself,
 * so the times given to game.Run are longer than those of the clips. stops counts how often
 * Stopped was raised.
 */
namespace PexloGames.Tests;

public sealed class Bell : Component
{
    public List<string> Rings { get; } = [];

    /// <summary>
    /// CallTrack finds this method by the text "Bell/Bell.Ring(ding)" in the scene, so renaming it
    /// breaks the timeline.
    /// </summary>
    [ByName] public void Ring(string tone) => Rings.Add(tone);
}

public class DirectorTests
{
    /// <summary>
    /// The slow clip lasts one second of the timeline but four of running, at a scale of 0.25. The
    /// whole scene, 4 seconds long, thus takes about 7.
    /// </summary>
    const string scene = """
        {
          "children": {
            "Sign": { "active": false },
            "Bell": { "Bell": {} },
            "Rider": { "Animator": { "model": "people/Man", "controller": "animation/Rider" } },
            "River": { "AudioSource": { "loop": true } },
            "Cutscene": {
              "Director": {},
              "ActivationTrack": { "target": "Sign", "clips": { "start": 1, "seconds": 3 } },
              "TimeDilationTrack": { "clips": { "start": 2, "seconds": 1, "timeScale": 0.25 } },
              "AnimationTrack": { "target": "Rider", "clips": { "state": "Whistle", "start": 2, "seconds": 1.5 } },
              "AudioTrack": { "target": "River", "clips": { "sound": "sounds/place_river", "start": 1, "seconds": 3 } },
              "CallTrack": { "clips": [
                { "start": 0.5, "what": "Bell/Bell.Ring(ding)" },
                { "start": 2.5, "what": "Bell/Bell.Ring(dong)" } ] }
            }
          }
        }
        """;

    readonly GameHost game = new("Stage", new Dictionary<string, string> { ["scenes/Stage"] = scene });
    readonly Director director;
    int stops;

    /// <summary>
    /// xUnit makes a new instance for each test, so the game and the count of stops start afresh.
    /// </summary>
    public DirectorTests()
    {
        director = game.Do(() => Objects.First<Director>()!);
        game.Do(() => director.Stopped.Add(_ => stops++));
    }

    SceneObject Sign => Find("Sign");

    SceneObject Find(string name) => game.Do(() => Scenes.Active.Roots.First(o => o.Name == name));

    [Fact]
    public void All_tracks_play_together()
    {
        game.Do(director.Play);
        game.Run(0.9f);
        Assert.False(Sign.IsActive);

        game.Run(0.9f);
        Assert.True(Sign.IsActive);
        Assert.True(Find("River").Get<AudioSource>()!.IsPlaying);

        // 2.2 seconds have run by now, just past the start of the slow clip and of the whistle at
        // 2.
        game.Run(0.4f);
        Assert.Equal((0.25f, "Whistle"), game.Do(() => (Time.Scale, Find("Rider").Get<Animator>()!.State.Name)));
        Assert.Equal(0, stops);

        game.Run(6);
        Assert.Equal((1, 1, false), (stops, game.Do(() => Time.Scale), director.IsPlaying));
    }

    [Theory]
    [InlineData("to its end")]
    [InlineData("stopped")]
    [InlineData("switched off")]
    [InlineData("destroyed")]
    public void However_it_ends_the_world_is_left_as_the_end_leaves_it(string how)
    {
        game.Do(director.Play);
        // 2.1 lies within four clips, after "ding" and before "dong", so an early end has
        // something to undo and something to catch up on.
        game.Run(how == "to its end" ? 10 : 2.1f);
        game.Do(() =>
        {
            if (how == "stopped") director.Stop();
            if (how == "switched off") director.Object.ActiveSelf = false;
            if (how == "destroyed") Objects.Destroy(director.Object);
        });
        // Destroy takes effect with the frame, and the checks below need the director gone.
        game.Frames(1);

        Assert.Equal((1, 1f), (stops, game.Do(() => Time.Scale)));
        Assert.True(Sign.ActiveSelf);
        // A call that was not yet due is made when the timeline is cut short, so "dong" rings in
        // all four cases.
        Assert.Equal(["ding", "dong"], Find("Bell").Get<Bell>()!.Rings);
        Assert.False(Find("River").Get<AudioSource>()!.IsPlaying);

        game.Run(0.5f);
        Assert.Equal("Idle", game.Do(() => Find("Rider").Get<Animator>()!.State.Name)); // he has whistled
    }

    [Fact]
    public void It_can_be_played_again_and_a_listener_may_end_the_whole_scene()
    {
        // Switching the director off is itself a way to end it, but from within Stopped it must
        // not raise Stopped again.
        game.Do(() => director.Stopped.Add(_ => director.Object.ActiveSelf = false));
        for (int i = 1; i <= 2; i++)
        {
            game.Do(() =>
            {
                director.Object.ActiveSelf = true;
                director.Play();
            });
            // Playing hides the sign again until its clip starts, although the last round left it
            // active.
            Assert.False(Sign.ActiveSelf);
            game.Run(8);
            Assert.Equal((i, false), (stops, director.Object.IsActive));
        }
    }

    [Fact]
    public void Time_that_is_stopped_by_the_timeline_goes_on_at_its_end()
    {
        game.Do(() =>
        {
            director.Object.Get<TimeDilationTrack>()!.clips[0].timeScale = 0;
            director.Play();
        });
        game.Run(2.5f);
        // With a scale of 0 the timeline has to move on by unscaled time, or it would never reach
        // the end of its own clip.
        Assert.Equal(0, game.Do(() => Time.Scale));
        game.Run(2);
        Assert.Equal((1, 1), (stops, game.Do(() => Time.Scale)));
    }

    [Fact]
    public void Clips_that_overlap_pass_into_each_other()
    {
        var track = game.Do(() =>
        {
            var o = new SceneObject("Slow");
            var slow = o.Add<TimeDilationTrack>();
            // The clips overlap from 1 to 2 on the timeline, where the scale passes from 0.5 to 1.
            slow.clips = [new() { start = 0, seconds = 2, timeScale = 0.5f }, new() { start = 1, seconds = 2, timeScale = 1 }];
            o.Add<Director>().Play();
            return slow;
        });
        game.Run(2);
        // At half speed, 2 seconds of running bring the timeline to 1, where the overlap begins;
        // 0.9 more end within it.
        Assert.Equal(0.5f, game.Do(() => Time.Scale), 2);
        game.Run(0.9f);
        Assert.InRange(game.Do(() => Time.Scale), 0.6f, 0.9f);
    }

    [Fact]
    public void A_half_faded_screen_is_half_black_and_clear_again_at_the_end()
    {
        var sprite = game.Do(() =>
        {
            var o = new SceneObject("Cover");
            var cover = o.Add<Sprite>();
            cover.Colour = Colour.White;
            var fader = o.Add<ScreenFaderTrack>();
            fader.target = cover;
            fader.clips = [new() { start = 0, seconds = 2, fadeIn = 2 }];
            o.Add<Director>().Play();
            return cover;
        });
        game.Run(1);
        // The fade takes the whole clip, so after 1 of 2 seconds the white is halfway to black. At
        // its end the sprite gets its own colour back.
        Assert.Equal(0.5f, sprite.Colour.R, 1);
        game.Run(1.1f);
        Assert.Equal(Colour.White, sprite.Colour);
    }
}
