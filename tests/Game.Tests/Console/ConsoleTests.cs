namespace PexloGames.Tests;

public class ConsoleTests
{
    static void Type(GameHost game, string line) => game.Do(() =>
    {
        var console = DevConsole.Instance!;
        console.ShowConsole();
        console.textField.Value = line;
        console.textField.Submit();
    });

    static T Ask<T>(GameHost game, Func<T> what) => game.Do(what);

    [Theory]
    [InlineData("addgems500", "addgems", 500)]
    [InlineData("addgems 500", "addgems", 1)]
    [InlineData("qaddgems5", "addgems", 1)]
    [InlineData("addgems99999999999", "addgems", 1)]
    [InlineData("invincible0", "invincible", 0)]
    [InlineData("resettime", "resettime", 1)]
    [InlineData("reset", "reset", 1)]
    [InlineData("invisible", "invisible", 1)]
    [InlineData("visible", "visible", 1)]
    public void A_line_names_one_command_and_its_number(string line, string command, int value) =>
        Assert.Equal(new ConsoleLine(command, value), ConsoleLine.Read(line, ["addgems", "reset", "resettime", "invisible", "visible", "invincible"]));

    [Fact]
    public void What_is_written_happens_to_the_player()
    {
        using var game = GameHost.InBase();
        int gems = Ask(game, () => SupplyContainer.Instance.Gems.Amount);
        Type(game, "addgems7");
        Assert.Equal(gems, Ask(game, () => SupplyContainer.Instance.Gems.Amount)); // without the word it is only text
        Type(game, "VMQAddGems7");
        Assert.Equal(gems + 7, Ask(game, () => SupplyContainer.Instance.Gems.Amount));
        Type(game, $"vmqusegems{gems + 8}");
        Assert.Equal(gems + 7, Ask(game, () => SupplyContainer.Instance.Gems.Amount));
        Assert.False(Ask(game, () => DevConsole.Instance!.inputWindow.ActiveSelf));

        Type(game, "vmqinvisible");
        Type(game, "vmqsurvivecounters0");
        Assert.True(Ask(game, () => DevConsole.PlayerIsInvisible && DevConsole.SurvivalCountersDisabled));
        Type(game, "vmqvisible");
        Type(game, "vmqsurvivecounters");
        Assert.False(Ask(game, () => DevConsole.PlayerIsInvisible || DevConsole.SurvivalCountersDisabled));

        Type(game, "vmqsetlevel4");
        Type(game, "vmqsetquest2");
        Assert.Equal((4, 1), Ask(game, () => (OversightModel.Instance.PlayerXpBank.PlayerLevel,
            OversightModel.Instance.StoryQuestController.CurrentLevelQuestIndex)));
        Type(game, "vmqcompletequests2");
        game.Run(2);
        Assert.Equal(3, Ask(game, () => OversightModel.Instance.StoryQuestController.CurrentLevelQuestIndex));

        Type(game, "vmqhurt30");
        game.Run(0.2f);
        Assert.True(Ask(game, () => Game.LocalRider!.battleEntity.CurrentHealth < Game.LocalRider.battleEntity.Stats.TotalHealth));
        Type(game, "vmqheal");
        game.Run(0.2f);
        Assert.Equal(Ask(game, () => Game.LocalRider!.battleEntity.Stats.TotalHealth), Ask(game, () => Game.LocalRider!.battleEntity.CurrentHealth));

        Type(game, "vmqhelp");
        Type(game, "vmqnonsense");
        Type(game, "vmqwidth");
        Assert.Contains(game.Log, entry => entry.Text.Contains("   vmqcompypip\n") && entry.Text.Contains("   vmqpvpsnow\n")
            && entry.Text.Contains("   vmqhatchriceb3\n"));
        Assert.Contains(game.Log, entry => entry.Text.Contains("\"nonsense\""));
    }

    [Fact]
    public void The_clock_can_be_put_forward_and_back()
    {
        using var game = GameHost.InBase();
        var before = Ask(game, () => TimeProvider.Now);
        Type(game, "vmqaddhours2");
        game.Run(10);
        Assert.Equal(2 * 3600 + 10, Ask(game, () => TimeProvider.Now - before).TotalSeconds, 0.1);
        game.Do(() => TimeScaleUtility.SetTimeScale(0));
        game.Run(5);
        Assert.Equal(2 * 3600 + 10, Ask(game, () => TimeProvider.Now - before).TotalSeconds, 0.1);
        Type(game, "vmqresettime");
        Assert.Equal(15, Ask(game, () => TimeProvider.Now - before).TotalSeconds, 0.1);
    }

    [Fact]
    public void Shortcuts_give_dinosaurs_that_can_fight()
    {
        using var game = GameHost.InBase();
        game.Run(1);
        int dinos = Ask(game, () => CharacterManager.GetAllCharacters().Count);
        Type(game, "vmqrandomdino9");
        game.Run(1);
        Assert.Equal(dinos + 1, Ask(game, () => CharacterManager.GetAllCharacters().Count));
        Type(game, "vmqhatchrice0");
        game.Run(1);
        Type(game, "vmqsellalldinos");
        game.Run(1);
        Type(game, "vmqsellalldinos");
        game.Run(4);
        var left = Ask(game, static () => CharacterManager.GetAllCharacters().Select(static dino => dino.characterData.species).ToArray());
        Assert.Equal([Species.Triceratops], left.Distinct()); // a beginner keeps his last one, and a fresh one comes
        Assert.Equal(left.Length, Ask(game, () => Objects.All<Dino>().Count(static dino => dino.dinoPositionStatus == Dino.DinoPositionStatus.isInHabitat)));
        Assert.Distinct(Ask(game, () => CharacterDataContainer.allDinosList.Select(static kind => DevConsole.HatchWord(kind.AssetName)).ToArray()));
    }

    [Fact]
    public void The_tutorial_can_be_skipped()
    {
        using var game = GameHost.InBase();
        game.Run(1);
        Type(game, "vmqaddhours1");
        game.Do(() => Keeping.Give("TriceratopsA")); // he has met his first dinosaur
        Type(game, "vmqskiptutorial");
        Assert.Equal(3, Ask(game, () => OversightModel.Instance.PlayerXpBank.PlayerLevel));
        Together.RunUntil(() => game.Do(() => SceneLoader.loadingScene || DevConsole.Instance is null), game);
        game.RunUntilHome();
        Assert.True(Ask(game, () => SupplyContainer.Instance.Gems.Amount) >= 99000);
        Assert.Equal(10, Ask(game, () => Assert.Single(HabitatManager.Instance.GetAllInhabitants()).Level));

        var then = Ask(game, () => TimeProvider.Now);
        game.Run(1);
        Assert.True(Ask(game, () => TimeProvider.Now) > then); // a clock that was put forward runs on after the new start
    }

    [Fact]
    public void Only_quick_clicks_open_it()
    {
        using var game = GameHost.InBase();
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
        game.Run(1);
        var detector = Ask(game, () => DevConsole.Instance!.clickDetector!);
        game.Do(() => Objects.First<MenuUI>()!.menuTabs.ShowTab(1));
        game.Run(1);
        bool IsOpenAfter(params ReadOnlySpan<float> waits)
        {
            foreach (float seconds in waits)
            {
                game.Do(detector.uiButton.Click);
                game.Run(seconds);
            }
            return Ask(game, () => DevConsole.Instance!.inputWindow.ActiveSelf);
        }

        Assert.False(IsOpenAfter(0.3f, 0.3f, 1));
        Assert.True(IsOpenAfter(0.1f, 0.1f, 0.1f, 1));
    }

    [Fact]
    public void Nobody_without_its_word_has_a_console()
    {
        using var game = GameHost.InBase(settings: new() { ConsoleWord = "" });
        int gems = Ask(game, () => SupplyContainer.Instance.Gems.Amount);
        game.Do(() => DevConsole.Instance!.ShowConsole());
        Assert.False(Ask(game, () => DevConsole.Instance!.inputWindow.ActiveSelf));
        Type(game, "vmqaddgems7");
        Assert.Equal(gems, Ask(game, () => SupplyContainer.Instance.Gems.Amount));
    }

    [Fact]
    public void A_test_scene_plays_without_the_start_of_the_game()
    {
        using var game = new GameHost(null, new Dictionary<string, string> { ["scenes/Alone"] = """{ "children": { "Mode": { "OfflineTestMode": {} } } }""" });
        game.Do(() => Scenes.Load("Alone"));
        game.Run(0.5f);
        Assert.Equal("TestRoom", Ask(game, () => Net.Room?.Name));
        Assert.True(Ask(game, () => OfflineTestMode.IsOfflineTestMode));
    }

    [Fact]
    public void The_keys_move_the_bodies_of_the_trials()
    {
        using var game = new GameHost("Trials");
        var (walker, dinosaur) = game.Do(() => (Objects.Named("Walker")!, Objects.Named("Dinosaur")!.Get<Animator>()!));
        game.Player.Press(Key.E);
        game.Player.Hold(Key.W, 3);
        Assert.True(Ask(game, () => dinosaur.GetBool(AnimationManager.EATING)));
        Assert.InRange(Ask(game, () => dinosaur.GetFloat(Animator.Hash("velY"))), 0.3f, 0.5f);
        game.Run(2);
        Assert.InRange(Ask(game, () => walker.Position.Z), 10, 14);
        Assert.Equal(7, Ask(game, () => walker.Position.Z - Camera.Main!.Object.Position.Z), 0.1);
    }

    [Fact]
    public void From_above_the_walker_finds_his_way_and_the_buttons_work()
    {
        using var game = new GameHost("TrialsFromAbove");
        game.Player.Hold(Key.W, 2);
        Assert.InRange(Ask(game, () => Objects.Named("Walker")!.Position.Z), 2, 10);

        game.Player.Click("Buttons/Down");
        Assert.Equal(-1, Ask(game, () => Camera.Main!.Object.Forward.Y), 0.001);

        game.Expect("Walker was disabled");
        game.Do(() => Objects.Named("Walker")!.ActiveSelf = false);
    }

    [Fact]
    public void The_leg_of_the_trials_stands_on_its_target()
    {
        using var game = new GameHost("Trials");
        game.Frames(3);
        Assert.InRange(Ask(game, () => Vector3.Distance(Objects.First<SimpleIKSolver>()!.target, Objects.Named("Tip")!.Position)), 0, 0.01f);
    }

    [Theory]
    [InlineData(DynamicJoystick.Mode.Dynamic, 20, 30), InlineData(DynamicJoystick.Mode.Static, 20, 50), InlineData(DynamicJoystick.Mode.Static, 80, 0)]
    public void The_stick_tells_how_far_the_pointer_is_from_its_middle(DynamicJoystick.Mode mode, float pressedAt, float input)
    {
        using var game = new GameHost("TrialsFromAbove");
        game.Expect("Walker was disabled");
        game.Do(() => Objects.Named("Walker")!.ActiveSelf = false);
        game.Frames(2);
        var stick = game.Do(() => Objects.First<DynamicJoystick>()!);
        stick.mode = mode;
        Point(pressedAt, down: true);
        Point(pressedAt + 30, down: true);
        Assert.Equal(input, stick.CurrentInput.X, 0.1);

        Point(pressedAt + 30, down: false);
        Assert.Equal(Vector3.Zero, stick.CurrentInput);

        void Point(float right, bool down)
        {
            game.Do(() => Input.SetPointer(Interface.Main!.ToScreen(stick.Object.Position + Vector3.UnitX * right), down));
            game.Frames(1);
        }
    }

    [Fact]
    public void A_leg_bends_as_far_as_it_reaches()
    {
        var (upper, lower) = SimpleIKSolver.Bend(3, 4, 5)!.Value;
        Assert.Equal((53.13f, 90), (MathF.Round(upper, 2), MathF.Round(lower, 2)));
        Assert.Null(SimpleIKSolver.Bend(3, 4, 8));
    }

    [Fact]
    public void After_a_new_beginning_the_first_page_is_heard()
    {
        using var game = GameHost.InBase();
        game.Do(static () => SoundManager.Instance!.SetMuteSFX(true));
        Type(game, "vmqreset");
        Assert.True(game.Player.RunUntil(static () => Scenes.Active.Path == SceneNames.START_SCENE, 30));
        game.Run(4);
        Assert.Equal((0, false), Ask(game, static () => (Mixer.Volume("MasterVolume"), SoundManager.Instance!.SfxMuted)));
    }
}
