using static PexloGames.Tests.StorySteps;

namespace PexloGames.Tests;

/// <summary>Who is met on long ways, and the word to whoever walks them.</summary>
public class WayfarerTests
{
    static Wayfarer Angler => Objects.Named("Angler")!.Get<Wayfarer>()!;

    static void Stand(GameHost game, Vector3 fromAngler)
    {
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Start") { Position = Angler.Object.Position + fromAngler, Rotation = Turn.Yaw(60) }));
        game.Run(0.5f);
    }

    static string? HearAngler(GameHost game)
    {
        game.Player.RunUntil(static () => Angler.Words is not null, 6);
        return game.Do(static () => Angler.Words);
    }

    [Fact]
    public void Whoever_comes_by_hears_a_few_words_and_others_the_next_time()
    {
        const float secondsUntilNext = 46;

        using var game = GameHost.InBase();
        GoTo(game, 3, 1);
        HearOut(game);
        Assert.All(game.Do(static () => Angler.Object.Children.ToArray()), static body => Assert.False(body.IsActive));
        Stand(game, new(-6, 0, -6));
        var first = HearAngler(game);
        Assert.NotNull(first);
        Assert.All(game.Do(static () => Angler.Object.Children.ToArray()), static body => Assert.True(body.IsActive));

        game.Run(secondsUntilNext);
        Assert.Null(game.Do(static () => Angler.Words)); // he does not talk on to somebody who stays
        Stand(game, new(-130, 0, -60));
        Stand(game, new(-6, 0, -6));
        Assert.NotNull(HearAngler(game));
        Assert.NotEqual(first, game.Do(static () => Angler.Words));
    }

    [Theory]
    [InlineData("Cook under the oak", false, -40, -60, 7)]
    [InlineData("Hay for long necks", true, -63, -57, 25)] // from the saddle they fly to the stick, and step over it
    public void His_words_slip_under_no_button_while_the_player_passes(string name, bool rides, float from, float ahead, float margin)
    {
        const float shown = 0.3f, secondsToPass = 6;

        using var game = GameHost.InBase();
        GoTo(game, 3, 1);
        HearOut(game);
        var speaker = game.Do(() => Objects.Named(name)!.Get<Wayfarer>()!);
        game.Do(() =>
        {
            if (rides)
            {
                var mount = DinoSpawner.SpawnAIDino(Keeping.Wild(CharacterDataList.DinosaurIDs.TriceratopsA, 20), null, Game.LocalRider!.Object.Position, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false);
                mount.Owner = Game.LocalRider;
                Game.LocalRider.MountInstant(mount);
            }
            var start = Stroll.OnGround(speaker.Object.Position + Vector3.Transform(new(0, 0, -24), Turn.Yaw(from)));
            PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Start") { Position = start, Rotation = Turn.Yaw(ahead) });
            Input.Set(Key.W, true);
        });
        List<Rect> buttons = [];
        bool isSeen = false;
        Assert.False(game.Player.RunUntil(() =>
        {
            if (Objects.All<UIFollowDistance>().FirstOrDefault(sign => sign.target == speaker.Object)?.Object.Get<Widget>() is not { } words || words.alpha < shown) return false;

            isSeen = true;
            StaysUncovered.Collect(buttons);
            if (Objects.Named("Moving/Joystick")?.Get<Widget>() is { } stick) buttons.Add(FreePlace.Around(stick.Object.Position, stick.Size));
            var place = FreePlace.Around(words.Object.Position, words.Size);
            return buttons.Exists(button => place.Within(button) is var over && MathF.Min(over.Width, over.Height) > margin);
        }, secondsToPass));
        Assert.True(isSeen);
    }

    [Fact]
    public void Who_races_the_light_hears_how_much_is_left_and_loses_none_of_it_to_talk()
    {
        const float secondsOfTalk = 20, secondsOfLight = 111;

        using var game = GameHost.InBase();
        GoTo(game, 13, 0);
        game.Run(secondsOfTalk);
        var dusk = game.Do(static () => Objects.All<Evening>().Single(static evening => evening.waitsForTalk));
        Assert.Equal(0, dusk.Darkness);

        HearOut(game);
        Assert.Equal("At the oak already? The sun hasn't even noticed!", Hear("At the oak"));
        game.Run(secondsOfLight);
        Assert.Equal("It's dark! The arch is over there. Somewhere.", Hear("At the bridge"));

        string? Hear(string name)
        {
            var caller = game.Do(() => Objects.Named(name)!.Get<Wayfarer>()!);
            Put(game, game.Do(() => new SceneObject("Start") { Position = caller.Object.Position + new Vector3(9, 0, -9), Rotation = Turn.Yaw(-70) }));
            game.Player.RunUntil(() => caller.Words is not null, 8);
            return game.Do(() => caller.Words);
        }
    }

    [Fact]
    public void Nobody_stands_at_the_ways_in_a_match()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.BASE_SCENE, RoomType.Survival);
        Stand(game, new(-6, 0, -6));
        Assert.Null(HearAngler(game));
        Assert.All(game.Do(static () => Angler.Object.Children.ToArray()), static body => Assert.False(body.IsActive));
    }

    [Fact]
    public void What_they_say_is_translated()
    {
        string texts = string.Concat(Directory.GetFiles(Repository.Folder("content/texts/Deutsch")).Select(File.ReadAllText));
        var words = Directory.GetFiles(Repository.Folder("content/templates/people/wayfarers"))
            .Select(static file => ContentNode.Parse(file, File.ReadAllText(file))).SelectMany(static who => (who["says"] ?? who["Wayfarer"]!["says"])!.Items).ToArray();
        Assert.NotEmpty(words);
        Assert.Empty(words.Where(said => !texts.Contains($"\"{said.Text}\":", StringComparison.Ordinal)).Select(static said => said.Text));
    }

    [Fact]
    public void Who_walks_a_long_way_hears_once_that_he_could_ride()
    {
        const string news = "Your dinosaur is faster than your feet. Press R twice to ride it";

        using var game = GameHost.InBase();
        game.Do(static () => Keeping.Give("TriceratopsA").SetIsSaddled(true));
        GoTo(game, "Ride to the ring of stones");
        HearOut(game);
        game.Do(static () => Input.Set(Key.W, true));
        Assert.True(game.Player.RunUntil(() => game.Told == news, 20));

        game.Player.RunUntil(() => game.Told != news, 10);
        Assert.False(game.Player.RunUntil(() => game.Told == news, 10));
    }

    [Theory]
    [InlineData("Ride to the ring of stones", 12)]
    [InlineData("Search the mill", 6)] // he has to go right up to the door
    public void Who_hovers_over_his_goal_hears_each_time_that_he_must_come_down(string quest, float height)
    {
        const string news = "Your goal is right below you. Come down with Ctrl";

        using var game = GameHost.InBase();
        GoTo(game, quest);
        HearOut(game);
        Ride(game, "PteranodonA");
        game.Player.Hold(Key.Shift, 3);
        var goal = game.Do(static () => Story.drawNavPath!.Target!);
        var far = game.Do(() => goal.Position);
        for (int times = 0; times < 2; times++)
        {
            game.Do(() => goal.Position = Game.LocalRider!.joyPawn.Object.Position - height * Vector3.UnitY);
            Assert.True(game.Player.RunUntil(() => game.Told == news, 10));
            game.Player.Click("Popout/Plate/Go");
            Assert.Equal(news, game.Told); // there are no arrows to follow

            game.Do(() => goal.Position = far);
            Assert.True(game.Player.RunUntil(() => game.Told != news, 2));
        }

        game.Do(() =>
        {
            var pawn = Game.LocalRider!.joyPawn;
            var slow = pawn.Object.Add<HeldStick>();
            slow.Direction = new(0, 0.15f, 0);
            pawn.groundedInput = slow;
            goal.Position = pawn.Object.Position + 9 * pawn.Object.Forward - height * Vector3.UnitY;
        });
        Assert.False(game.Player.RunUntil(() => game.Told == news, 2), "He is still on his way");
    }

}
