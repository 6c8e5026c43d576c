namespace PexloGames.Tests;

public class KeyTests
{
    /// <summary>Some keys need what isn't there: wings, somebody or something to act on, a match, or words to go on with.</summary>
    static readonly string[] mayDoNothing = ["Climb", "Descend", "Act", "Scores", "Look", "Continue", "Agree"];

    [Theory]
    [InlineData("on foot", ViewNames.Follow), InlineData("on foot", ViewNames.Main)]
    [InlineData("riding", ViewNames.Follow), InlineData("riding", ViewNames.Main)]
    [InlineData("flying", ViewNames.Follow), InlineData("fighting", ViewNames.Follow)]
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

    static void Begin(GameHost game, string what)
    {
        game.Do(() => Keeping.Saddle(what == "flying" ? "PteranodonA" : "TriceratopsA", level: 5));
        Together.Run(1, game);
        if (what == "in a team match") game.Travel(SceneNames.BASE_SCENE, RoomType.TeamPvP);
        if (what == "in survival") game.Travel(SceneNames.BASE_SCENE, RoomType.Survival);
        Together.Run(2, game);
        if (what != "flying") return;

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
