namespace PexloGames.Tests;

/// <summary>How a new player meets his first dinosaur.</summary>
public class OpeningTests
{
    [Theory]
    [InlineData(0.5f)]
    [InlineData(15f)]
    [InlineData(22.5f)] // he is just getting on
    [InlineData(null)]
    public void However_much_of_the_film_a_new_player_sees_he_ends_in_the_saddle_and_can_ride(float? skippedAfter)
    {
        using var game = NewPlayer();
        game.Run(skippedAfter ?? 31);
        for (int presses = skippedAfter is null ? 3 : 2; presses > 0; presses--) // after the whole film come three pages
        {
            game.Player.Press(Key.Space);
            if (skippedAfter is null) game.Run(0.5f);
        }
        game.Run(1);

        game.Do(() =>
        {
            Assert.Equal("Triceratops", Game.CurrentMountedDino!.characterData.Name);
            Assert.Single(HabitatManager.Instance.GetAllInhabitants());
            Assert.Equal(ViewNames.Follow, MainSceneUIManager.Instance!.CurrentViewName);
            Assert.False(CutsceneSkipper.Instance!.skipButton.Object.IsActive);
        });
    }

    [Fact]
    public void A_double_press_turns_one_page()
    {
        using var game = NewPlayer();
        game.Run(31);
        for (int presses = 2; presses > 0; presses--) game.Player.Press(Key.Space);
        game.Run(0.5f);
        Assert.True(game.Do(static () => Objects.Named("Pages/Riders") is { IsActive: true }));
    }

    [Fact]
    public void A_key_pressed_by_accident_does_not_end_the_film()
    {
        using var game = NewPlayer();
        for (int i = 0; i < 3; i++)
        {
            game.Player.Press(Key.Space);
            Assert.True(game.Do(IsWarned));
            game.Run(4);
            Assert.Equal((false, ViewNames.Cutscene), game.Do(static () => (IsWarned(), MainSceneUIManager.Instance!.CurrentViewName)));
        }
        game.Player.Press(Key.Space);
        game.Run(1);
        game.Player.Press(Key.Space);
        game.Run(1);
        Assert.Equal((false, ViewNames.Follow), game.Do(static () => (IsWarned(), MainSceneUIManager.Instance!.CurrentViewName)));

        static bool IsWarned() => CutsceneSkipper.Instance!.skipButton.Object.Get<ButtonKey>()!.warning!.ActiveSelf;
    }

    [Fact]
    public void Who_leaves_in_the_middle_of_the_film_sees_it_again_and_has_one_dinosaur()
    {
        using var saves = new TemporaryFolder();
        using (var first = NewPlayer(saves)) first.Run(14);

        using var again = NewPlayer(saves);
        again.Run(2);
        Assert.Equal(ViewNames.Cutscene, again.Do(() => MainSceneUIManager.Instance!.CurrentViewName));

        Skip(again);
        again.Run(1);
        Assert.Equal(1, again.Do(() => HabitatManager.Instance.GetAllInhabitants().Count));
        Assert.NotNull(again.Do(() => Game.CurrentMountedDino));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void His_first_steps_in_the_saddle_are_his_first_quest_wherever_he_takes_them(bool leavesBefore, bool travels)
    {
        using var saves = new TemporaryFolder();
        if (leavesBefore)
        {
            using var first = NewPlayer(saves);
            Skip(first);
            first.Run(3);
            HearOut(first);
        }
        using var game = NewPlayer(saves);
        Skip(game);
        game.Run(3);
        HearOut(game);
        game.Run(2);
        if (leavesBefore)
        {
            game.Player.Press(Key.R); // it waits by the road again, and not at home
            game.Run(3);
            Assert.NotNull(game.Do(static () => Game.CurrentMountedDino));
        }
        string Asked() => game.Do(() => OversightModel.Instance.StoryQuestController.QuestsModel!.GetCurrentUncompletedQuests()[0].AssetName);
        Assert.Equal("Ride your Triceratops", Asked());

        if (travels) game.Travel(SceneNames.JUNGLE_SCENE);
        game.Player.Hold(Key.W, 4);
        game.Run(1);
        Assert.Equal("Ride to the lake", Asked());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_leaves_before_or_while_he_is_told_of_his_dinosaur_sits_on_it_when_he_hears_that(bool readsPages)
    {
        using var saves = new TemporaryFolder();
        using (var first = NewPlayer(saves))
        {
            if (readsPages) first.Run(31);
            else Skip(first);
            first.Run(3);
            Assert.Equal(readsPages, !first.Do(static () => DialogueManager.Instance!.IsRunning));
        }
        using var again = NewPlayer(saves);
        again.Run(2);
        Assert.Equal((true, "Triceratops", 1), again.Do(static () =>
            (DialogueManager.Instance!.IsRunning, Game.CurrentMountedDino?.characterData.Name, HabitatManager.Instance.GetAllInhabitants().Count)));
    }

    static void HearOut(GameHost game)
    {
        while (game.Do(static () => DialogueManager.Instance!.IsRunning))
        {
            game.Player.Tap(new(600, 400));
            game.Run(0.5f);
        }
    }

    static void Skip(GameHost game)
    {
        game.Player.Press(Key.Space);
        game.Player.Press(Key.Space);
    }

    static GameHost NewPlayer(string? saves = null)
    {
        var game = new GameHost(saves: saves);
        game.Do(() =>
        {
            Preferences.Protected.SetText("PlayerName", "Rexa");
            Preferences.Plain.SetText(NetCharacterAppearanceManager.APPEARANCE_KEY,
                XmlRecord.Write(new CharacterAppearanceDataSerializer.CharacterAppearanceDataSerializable { weaponIndex = -1, tankIndex = -1 }));
            Preferences.Plain.SetBool(TransDDOL.OFFLINE_PREF_KEY, true);
            Scenes.Load(SceneNames.INIT_SCENE);
        });
        game.RunUntilHome();
        return game;
    }
}
