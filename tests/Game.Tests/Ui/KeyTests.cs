namespace PexloGames.Tests;

public class KeyTests
{
    /// <summary>Some keys need what isn't there: wings, a match, or words to go on with.</summary>
    static readonly string[] mayDoNothing = ["Climb", "Descend", "Scores", "Look", "Continue", "Agree"];

    [Theory]
    [InlineData("on foot", ViewNames.Follow), InlineData("on foot", ViewNames.Main)]
    [InlineData("riding", ViewNames.Follow), InlineData("riding", ViewNames.Main)]
    [InlineData("flying", ViewNames.Follow), InlineData("fighting", ViewNames.Follow)]
    [InlineData("flying", ViewNames.Main), InlineData("listening", ViewNames.Follow)]
    [InlineData("in a team match", ViewNames.Follow), InlineData("in survival", ViewNames.Follow)]
    public void Each_key_does_something_or_tells_why_not(string what, ViewNames view)
    {
        using var service = new ServiceHost();
        using var game = GameHost.InBase(service);
        Begin(game, what);
        List<string> silent = [];
        foreach (string deed in game.Do(static () => KeyBindings.Deeds.Except(mayDoNothing).ToArray()))
        {
            game.Do(() =>
            {
                MainSceneUIManager.Instance!.ClearAllPopups();
                MainSceneUIManager.Instance.ChangeView(view);
                Objects.First<MapUpdater>()!.SetVisible(false, fast: true);
                if (what == "fighting") Game.LocalRider!.CurrentBattleEntity.SetInCombat(true);
            });
            Together.Run(1, game);
            Sit(game, what != "on foot");
            if (what == "listening") Say(game, "It's a fine day.");
            game.Do(Tell.Nothing);
            Together.Run(0.5f, game);
            var before = game.Do(Look);
            game.Player.Hold(game.Do(() => KeyBindings.Of(deed)[0]), 0.3f);
            Together.Run(0.3f, game);
            if (game.Do(Look) == before) silent.Add(deed);
        }
        Assert.Empty(silent);
    }

    [Fact]
    public void In_the_window_about_a_dinosaur_the_keys_that_open_it_turn_to_their_pages()
    {
        using var game = GameHost.InBase();
        Begin(game, "riding");
        foreach (var (key, page) in new[] { (Key.V, DinoInfoTabs.Evolution), (Key.K, DinoInfoTabs.Abilities), (Key.V, DinoInfoTabs.Evolution) })
        {
            game.Player.Press(key);
            game.Run(1);
            Assert.Equal((int)page, game.Do(static () => DinoInfoWindow.instance!.Object.Get<TabUI>()!.currentTabIndex));
        }
    }

    /// <param name="talk">What he has been told before.</param>
    [Theory]
    [InlineData("riding", ViewNames.Main, Key.C, "That doesn't work from up here. Press Esc to go back")]
    [InlineData("flying in a team match", ViewNames.Follow, Key.Space, "You have to land first")]
    [InlineData("in a team match", ViewNames.Follow, Key.Space, "No enemy is near enough for that")]
    [InlineData("riding", ViewNames.Follow, Key.Space, "No enemy is near enough for that")]
    [InlineData("riding", ViewNames.Follow, Key.Digit1, "No enemy is near enough for that")]
    [InlineData("flying", ViewNames.Follow, Key.R, "Land before you get off", "Get off with {Mount}.")]
    [InlineData("riding", ViewNames.Follow, Key.C, "Nobody sneaks in the saddle. Get off with R", "Go on with {Sneak}.")]
    [InlineData("riding", ViewNames.Follow, Key.R, "Press Space to go on", "It's a fine day.")]
    public void Who_presses_a_key_in_vain_hears_why(string what, ViewNames view, Key key, string answer, string talk = "")
    {
        using var service = new ServiceHost();
        using var game = GameHost.InBase(service);
        Begin(game, what);
        game.Do(() =>
        {
            MainSceneUIManager.Instance!.ClearAllPopups(); // whoever is alone in a match sees its scores soon
            MainSceneUIManager.Instance.ChangeView(view);
        });
        Together.Run(1, game);
        if (talk != "") Say(game, talk);
        var board = game.Do(static () => new CountingBoard(UIFramework.Instance!));
        game.Do(() => Tell.On(board));
        game.Player.Press(key);
        Together.RunUntil(() => game.Told == answer, game);
        Assert.Equal(1, board.Answers); // or two places hear the key
    }

    sealed class CountingBoard(IMessageBoard board) : IMessageBoard
    {
        public int Answers { get; private set; }
        public bool IsShowingInfo => board.IsShowingInfo;

        public void ShowInfo(string textValue, Func<bool>? isDone)
        {
            Answers++;
            board.ShowInfo(textValue, isDone);
        }

        public void ShowNews(string textValue, Func<bool>? isStillNew) => board.ShowNews(textValue, isStillNew);
        public void EndInfo() => board.EndInfo();
        public Component? Ask(string header, string body, Action accepted) => board.Ask(header, body, accepted);
    }

    [Fact]
    public void Who_wants_to_sneak_while_he_still_gets_off_does_so_as_soon_as_he_stands()
    {
        using var game = GameHost.InBase();
        Begin(game, "riding");
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider!.isInTransition, 1));
        game.Player.Press(Key.C);
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider!.joyPawn.JoyMovementStyle == MovementStyle.SNEAKING, 4));
    }

    /// <summary>Until the line is written.</summary>
    static void Say(GameHost game, string line)
    {
        game.Do(() => DialogueManager.Instance!.PlayOrQueueConversation(new() { dialogueLines = [new() { speaker = Assets.Load<Character>("story/people/Mara")!, text = line }] }, canSkip: true));
        Together.RunUntil(() => game.Do(static () => DialogueManager.Instance!.dialogueUI.Alive() is { IsHeard: true, currentDialogueDisplay: { DisplayFinished: true } }), game);
    }

    static void Begin(GameHost game, string what)
    {
        game.Do(() => Keeping.Saddle(what.StartsWith("flying", StringComparison.Ordinal) ? "PteranodonA" : "TriceratopsA", level: 5));
        Together.Run(1, game);
        if (what.EndsWith("in a team match", StringComparison.Ordinal)) game.Travel(SceneNames.BASE_SCENE, RoomType.TeamPvP);
        if (what == "in survival") game.Travel(SceneNames.BASE_SCENE, RoomType.Survival);
        Together.Run(2, game);
        if (!what.StartsWith("flying", StringComparison.Ordinal)) return;

        var stick = game.Do(static () => Game.LocalRider!.Object.Add<HeldStick>());
        game.Do(() => (Game.LocalRider!.joyPawn.flyingInput, stick.Direction) = (stick, Vector3.UnitY));
        Together.Run(2, game);
        game.Do(() => stick.Direction = default);
    }

    /// <summary>The key before may have put him on his feet, or into the saddle.</summary>
    static void Sit(GameHost game, bool inSaddle)
    {
        if (game.Do(static () => Game.LocalRider!.MountedDino is not null) == inSaddle) return;

        game.Do(OwnMount.GetOnOrOff);
        Together.Run(3, game);
    }

    static (object?, object?, string?, bool, bool, bool, MovementStyle, Vector3, bool) Look()
    {
        var rider = Game.LocalRider!;
        var place = rider.Object.Position;
        return (PlayerScreen.Instance!.CurrentViewName, MainSceneUIManager.Instance!.CurrentPopup,
            UIFramework.Instance is { IsShowingInfo: true, CurrentInfo: { } words } ? words.GetBelow<Label>()!.text : null, MapUpdater.IsOpen,
            rider.MountedDino is null, rider.isInTransition, rider.joyPawn.JoyMovementStyle, new(MathF.Round(place.X, 1), 0, MathF.Round(place.Z, 1)),
            Game.LocalDinoBattleEntity is { IsProcessingAbility: true });
    }
}
