/*
 * Checks tweens and sequences by running them in a real GameHost and reading what they have
 * written at chosen moments. Tweens are built inside game.Do, with a getter and a setter that
 * close over a local variable, or by a scene object's own methods. Run then lets seconds pass and
 * Frames single updates, and the assertions compare the local, a list of callbacks or the object's
 * transform. The order matters: building a tween moves nothing, so a test has to advance the game
 * before it looks.
 */
namespace PexloGames.Tests;

public class TweenTests
{
    /// <summary>
    /// Each share is the curve at t = 0.5: OutQuad gives 1 - 0.5² = 0.75, InQuint 0.5⁵ = 0.03125,
    /// OutSine sin(45°) = 0.7071, OutExpo 1 - 2⁻⁵ = 0.96875 and OutCirc √(1 - 0.25) = 0.866.
    /// </summary>
    [Theory]
    [InlineData(Ease.Linear, 0.5f)]
    [InlineData(Ease.OutQuad, 0.75f)]
    [InlineData(Ease.InQuint, 0.03125f)]
    [InlineData(Ease.OutSine, 0.7071f)]
    [InlineData(Ease.InOutSine, 0.5f)]
    [InlineData(Ease.OutExpo, 0.96875f)]
    [InlineData(Ease.OutCirc, 0.866f)]
    public void Half_the_time_is_a_share_of_the_way(Ease ease, float share)
    {
        using var game = new GameHost();
        float value = 0;
        game.Do(() => Tweens.To(() => value, v => value = v, 1, 1).With(ease));

        game.Run(0.5f);
        Assert.Equal(share, value, 0.001f);

        game.Run(0.5f);
        // Compared without a tolerance: the last update has to write the end value itself, not a
        // sum of steps that comes close to it.
        Assert.Equal(1, value);
    }

    [Fact]
    public void It_looks_where_it_starts_from_only_when_it_starts()
    {
        using var game = new GameHost();
        float value = 0;
        // The first tween fills 0 to 0.5 s, the wait lasts until 1 s, and the second tween runs
        // from 1 s to 2 s.
        game.Do(() => Tweens.Sequence().Append(Tweens.To(() => value, v => value = v, 10, 0.5f)).Wait(0.5f)
            .Append(Tweens.To(() => value, v => value = v, 0, 1).With(Ease.Linear)));
        game.Run(0.75f);
        // At 0.75 s the sequence is waiting and nobody writes the value, so the 4 stays until the
        // second tween reads it as its start.
        value = 4;

        game.Run(0.75f);

        // At 1.5 s the second tween is halfway from 4 to 0, hence 2. Had it read its start when it
        // was built, it would have begun at 0 and stayed there.
        Assert.Equal(2, value, 0.001f);
    }

    [Fact]
    public void At_a_thousandfold_speed_a_sequence_ends_with_the_next_update_and_calls_everybody()
    {
        using var game = new GameHost();
        List<string> heard = [];
        float value = 0;
        // At normal speed this lasts 0.4 s, with the plain Do at 0.2 s and DoAt at 0.3 s. A
        // thousand times faster it takes 0.0004 s, so one frame has to pass over every step and
        // still call each in order of time.
        game.Do(() => Tweens.Sequence()
            .Append(Tweens.To(() => value, v => value = v, 1, 0.2f).OnComplete(() => heard.Add("first")))
            .Do(() => heard.Add($"at {value}"))
            .Append(Tweens.To(() => value, v => value = v, 5, 0.2f))
            .DoAt(0.3f, () => heard.Add("between"))
            .AtSpeed(1000).OnStart(() => heard.Insert(0, "start")).OnComplete(() => heard.Add("end")));
        // Building the sequence calls nobody, not even OnStart; that waits for the next update.
        Assert.Empty(heard);

        game.Frames(1);

        Assert.Equal(5, value);
        // "at 1" shows that the first tween had written its end value before the callback after it
        // ran, and that the second had not yet moved it.
        Assert.Equal(["start", "first", "at 1", "between", "end"], heard);
    }

    [Fact]
    public void An_empty_sequence_begins_and_completes()
    {
        using var game = new GameHost();
        List<string> heard = [];
        game.Do(() => Tweens.Sequence().OnStart(() => heard.Add("start")).OnComplete(() => heard.Add("end")).As("empty"));
        // A sequence without length is still registered under its id until an update has run, so
        // it can be found right after it was made.
        Assert.True(game.Do(() => Tweens.IsRunning("empty")));

        game.Frames(2);

        Assert.Equal(["start", "end"], heard);
        Assert.False(game.Do(() => Tweens.IsRunning("empty")));
    }

    [Fact]
    public void Killing_by_id_from_inside_its_own_call_is_safe()
    {
        using var game = new GameHost();
        List<string> heard = [];
        float value = 0;
        // The id is set further down the chain but before anything runs, so by 0.1 s Kill(7) hits
        // the very sequence whose callback is executing.
        game.Do(() => Tweens.Sequence()
            .DoAt(0.1f, () =>
            {
                Tweens.Kill(7);
                // The new tween takes the id that was just killed. The kill may only end what bore
                // the id at that moment, or "second" would never be heard.
                Tweens.To(() => value, v => value = v, 1, 0.1f).As(7).OnComplete(() => heard.Add("second"));
            })
            .DoAt(0.1f, () => heard.Add("too late")).Wait(1).As(7).OnKill(() => heard.Add("killed")).OnComplete(() => heard.Add("complete")));

        // Outlasts the wait of one second, so a sequence that had survived its kill would have had
        // time to add "too late" and "complete".
        game.Run(1.5f);

        Assert.Equal(["killed", "second"], heard);
        Assert.Equal(1, value);
    }

    [Fact]
    public void Killed_with_completion_it_jumps_to_its_end()
    {
        using var game = new GameHost();
        float value = 0, other = 0;
        bool isComplete = false;
        game.Do(() => Tweens.To(() => value, v => value = v, 1, 1).As("x").OnComplete(() => isComplete = true));
        game.Do(() => Tweens.To(() => other, v => other = v, 1, 1).With(Ease.Linear).As("y"));
        game.Run(0.5f);

        game.Do(() =>
        {
            Tweens.Kill("x", complete: true);
            Tweens.Kill("y");
            // An id that nobody bears has to be passed over without an exception.
            Tweens.Kill("nobody");
        });
        // Time goes on after the kill: a tween "y" that still ran would reach 0.7 instead of
        // staying at 0.5.
        game.Run(0.2f);

        Assert.Equal((1, true), (value, isComplete));
        Assert.Equal(0.5f, other, 0.01f);
    }

    [Fact]
    public void What_changes_a_destroyed_object_ends_without_a_word()
    {
        using var game = new GameHost();
        bool heard = false;
        var o = game.Do(() => new SceneObject("Gone"));
        // Both callbacks set the same flag, because a sequence whose object is gone may report
        // neither completion nor a kill.
        game.Do(() => Tweens.Sequence().Append(o.MoveTo(Vector3.One, 1)).OnComplete(() => heard = true).OnKill(() => heard = true).As("s"));
        game.Run(0.2f);
        game.Do(() => Objects.Destroy(o));

        game.Run(2);

        Assert.False(heard);
        Assert.False(game.Do(() => Tweens.IsRunning("s")));
    }

    [Fact]
    public void Back_and_forth_ends_where_it_began_and_turns_go_all_the_way_round()
    {
        using var game = new GameHost();
        float value = 0;
        int loops = 0;
        var o = game.Do(() => new SceneObject("It"));
        game.Do(() =>
        {
            // Two passes of 0.5 s, one there and one back, end at 0 after 1 s. The callback is
            // called once in each pass, also in the one that runs backwards.
            Tweens.Sequence().Append(Tweens.To(() => value, v => value = v, 1, 0.5f)).Do(() => loops++).Loop(2, LoopStyle.BackAndForth);
            // 900 degrees are two and a half turns. Interpolating between the first and last
            // rotation by the shortest way would turn only 180 degrees.
            o.TurnBy(new(0, 0, 900), 1).With(Ease.Linear);
            o.MoveLocalTo(new(3, 0, 0), 1);
        });
        game.Run(0.4f);
        // After 0.4 s the object has turned 0.4 × 900 = 360 degrees, so its X axis points where it
        // began.
        Assert.True(Vector3.Distance(Vector3.Transform(Vector3.UnitX, o.LocalRotation), Vector3.UnitX) < 0.01f);

        game.Run(0.6f);
        Assert.Equal((0, 2), (value, loops));
        // The whole 900 degrees leave 180 after two full turns, so the X axis is reversed.
        Assert.True(Vector3.Transform(Vector3.UnitX, o.LocalRotation).Near(-Vector3.UnitX));
        Assert.Equal(3, o.LocalPosition.X);
    }

    [Fact]
    public void While_the_game_is_paused_widgets_go_on_and_the_world_stands_still()
    {
        using var game = new GameHost();
        var (inWorld, widget, bar, inSequence, sparks) = game.Do(() =>
        {
            Time.Scale = 0;
            var screen = new SceneObject("Interface");
            screen.Add<Interface>();
            var onScreen = Enumerable.Range(0, 4).Select(_ => new SceneObject("On screen")).ToArray();
            foreach (var one in onScreen) one.SetParent(screen);
            var world = new SceneObject("World");
            foreach (var one in (SceneObject[])[world, onScreen[0]]) one.MoveLocalTo(Vector3.UnitX, 0.1f);
            // InGameTime puts this tween on the scaled clock although its object is a widget, so
            // it stands still with the world.
            onScreen[1].MoveLocalTo(Vector3.UnitX, 0.1f).InGameTime();
            // Nothing tells the sequence which clock to use; it has to go on while paused because
            // the tween within it moves a widget.
            Tweens.Sequence().Wait(0.05f).Append(onScreen[2].MoveLocalTo(Vector3.UnitX, 0.05f));
            var particles = onScreen[3].Add<ParticleSystem>();
            particles.emission.rateOverTime = 100;
            particles.Play();
            return (world, onScreen[0], onScreen[1], onScreen[2], particles);
        });

        game.Run(0.2f);

        Assert.Equal([0, 1, 0, 1], new[] { inWorld, widget, bar, inSequence }.Select(one => one.LocalPosition.X));
        Assert.True(sparks.ParticleCount > 0);
    }

    [Fact]
    public void A_shake_and_a_punch_come_back_to_where_they_began()
    {
        using var game = new GameHost();
        var o = game.Do(() => new SceneObject("It") { LocalPosition = Vector3.One });
        game.Do(() =>
        {
            o.ShakePosition(1, 2, 8);
            o.PunchScale(Vector3.One, 1, 3, 0.5f);
        });
        float farthest = 0, largest = 0;
        // Looks after each frame, since the end alone could not tell a shake that came back from
        // one that never moved.
        for (int i = 0; i < 60; i++)
        {
            game.Frames(1);
            (farthest, largest) = (MathF.Max(farthest, Vector3.Distance(o.LocalPosition, Vector3.One)), MathF.Max(largest, o.LocalScale.X));
        }

        Assert.InRange(farthest, 1, 2);
        // The scale begins at 1 and the punch adds up to 1 more, so the peak has to come near 2
        // without passing it.
        Assert.InRange(largest, 1.8f, 2);
        Assert.True(o.LocalPosition.Near(Vector3.One) && o.LocalScale.Near(Vector3.One));
    }
}
