using System.Globalization;

namespace PexloGames.Tests;

public sealed class EggTests : IDisposable
{
    readonly TemporaryFolder saves = new();
    GameHost game;

    /// <summary>He can pay for two eggs.</summary>
    public EggTests()
    {
        game = GameHost.InBase(saves: saves);
        game.Do(static () => SupplyContainer.Instance.Gems.Amount = 2 * Speckled.gemCost);
    }

    public void Dispose()
    {
        game.Dispose();
        saves.Dispose();
    }

    static EggStore Page => Objects.First<ShopUI>()!.eggStore;
    static EggHatchSequence Show => Page.eggHatchSequence;
    static Egg Speckled => Assets.Load<Egg>("eggs/Common")!;
    static int Inhabitants => HabitatManager.Instance.builtHabitats.Sum(home => home.InhabitantCount);

    [Theory]
    [InlineData(0, "TriceratopsA"), InlineData(0.1f, "TriceratopsA"), InlineData(0.4f, "VelociraptorA"), InlineData(0.41f, "Trex"), InlineData(1, "Trex")]
    public void Chances_are_added_up_from_the_smallest(float roll, string hatches) => game.Do(() =>
    {
        var chances = new DinoChanceInEggDictionary { [Kind("Trex")] = 0.6f, [Kind("TriceratopsA")] = 0.1f, [Kind("VelociraptorA")] = 0.3f };
        var table = Egg.CalculateCumulativeProbabilities<DinoChanceInEggDictionary, CharacterData>(chances);
        Assert.Equal(hatches, Egg.MakeChoiceFromCumulativeProbabilitiesDict(roll, table).AssetName);
    });

    [Fact]
    public void The_first_five_eggs_bring_something_new_each_time_and_who_has_all_gets_something_again() => game.Do(() =>
    {
        var egg = new Egg { dinoChances = new() { [Kind("Trex")] = 0.99f, [Kind("TriceratopsA")] = 0.01f }, spawnsEvo3Only = true };
        string[] hatched = [.. Enumerable.Range(0, 3).Select(_ => egg.Hatch(out int evolution).AssetName + evolution)];
        Assert.Equal(["Trex3", "TriceratopsA3"], hatched.Take(2).Order(StringComparer.Ordinal));
        Assert.Contains(hatched[2], hatched.Take(2));
        Assert.Equal(3, Preferences.Protected.GetInt(Egg.NumEggsHatched));
    });

    [Fact]
    public void Nobody_hatches_who_has_no_home() => game.Do(() =>
    {
        var egg = new Egg { dinoChances = new() { [Kind("Trex")] = 0.9f, [Kind("TriceratopsA")] = 0.1f }, spawnsEvo3Only = true };
        for (int i = 0; i < 8; i++) Assert.Equal("TriceratopsA", egg.Hatch(out _, static kind => kind.species != Species.Tyrannosaurus).AssetName);
    });

    [Fact]
    public void Every_kind_has_an_egg_at_every_age() => game.Do(() =>
    {
        foreach (var kind in CharacterDataContainer.allDinosList)
            for (int evolution = 1; evolution <= 3; evolution++) Assert.InRange(Page.GetEggIndexBasedOnDino(kind, evolution), 0, Page.eggTypes.Count - 1);
        Assert.Equal((0, 4), (Page.GetEggIndexBasedOnDino(Kind("TrexDominus"), 1), Page.GetEggIndexBasedOnDino(Kind("TriceratopsA"), 3)));
    });

    [Fact]
    public void What_hatches_is_saved_before_the_first_picture_of_the_show()
    {
        Buy();
        int before = game.Do(() => Inhabitants), gems = game.Do(() => SupplyContainer.Instance.Gems.Amount);
        Assert.Equal(game.Do(() => Speckled.gemCost), gems);

        game.Dispose();
        game = new GameHost(saves: saves);
        game.Do(() => Scenes.Load(SceneNames.INIT_SCENE));
        game.RunUntilHome();
        Assert.Equal((before, gems, 1), game.Do(() => (Inhabitants, SupplyContainer.Instance.Gems.Amount, Preferences.Protected.GetInt(Egg.NumEggsHatched))));
    }

    /// <summary>As away from home, where only the record goes into the habitat.</summary>
    [Theory]
    [InlineData("AnkylosaurusA", 2), InlineData("TriceratopsA", 3), InlineData("Trex", 4), InlineData("VelociraptorA", 5), InlineData("PteranodonA", 5)]
    public void The_lights_of_speed_tell_the_fast_from_the_slow_although_the_body_has_gone(string kind, int lights) => game.Do(() =>
    {
        var dino = HabitatManager.Instance.AddDino(Kind(kind), 1);
        Objects.Destroy(dino.Object);
        Show.dinoDescriptionUI.Setup(dino.Object.Get<BattleEntity>()!);
        var pips = Show.dinoDescriptionUI.pipsUI;
        Assert.Equal(lights, pips.speedPips.Count(pip => pip.color == pips.activePipColor));
    });

    [Fact]
    public void The_show_can_be_seen_skipped_repeated_and_left()
    {
        game.Do(() => TimeScaleUtility.Pause(this)); // a lesson waits for him in the world
        Buy();
        game.Run(7);
        Assert.False(game.Do(() => Show.finishButton.Object.IsActive));
        game.Run(2);
        Assert.True(game.Do(() => Show.HasHatched && Show.finishButton.Object.IsActive && Show.showDinoInHabitatButton.Object.IsActive));

        game.Player.Click("Hatching/Again/Buy");
        Agree();
        game.Run(1);
        Assert.False(game.Do(() => Show.SoundsContainer.Find("EndFlash")!.Get<AudioSource>()!.IsPlaying)); // it was for the first egg
        game.Run(2); // the sparks rush up
        Assert.Equal((0, false), game.Do(() => (SupplyContainer.Instance.Gems.Amount, Show.HasHatched)));
        game.Player.Click("Hatching/Skip");
        game.Run(1);
        Assert.True(game.Do(() => Show.HasHatched && Show.buyAgainButton.Object.IsActive && Show.particleFire.main.gravity == 0));

        game.Player.Click("Hatching/Finish");
        game.Run(2);
        Assert.Equal(ViewNames.MenuShop, game.Do(() => MainSceneUIManager.Instance!.CurrentViewName));
        Assert.False(game.Do(() => Show.isInitialized || Show.Object.IsActive || Show.finishButton.Object.IsActive
            || GameCamera.Instance.Object.Get<Bloom>()!.Enabled || Time.Scale > 0));
    }

    /// <param name="isJustOut">It has hatched, but its name has not been told yet.</param>
    [Theory]
    [InlineData(0, false), InlineData(1, false), InlineData(1, true)]
    public void After_a_window_over_the_show_the_dinosaur_is_there(float seconds, bool isJustOut)
    {
        Buy();
        game.Run(seconds);
        if (isJustOut)
        {
            game.Player.Click("Hatching/Skip");
            game.Frames(6);
        }
        var question = game.Do(() => UIFramework.Instance!.Ask("?", "?", static () => { })!);
        game.Run(1);
        game.Do(question.Hide);
        game.Run(1);
        Assert.True(game.Do(() => Show.HasHatched && Show.finishButton.Object.IsActive));
    }

    [Fact]
    public void Whoever_is_asked_whether_he_wants_another_egg_answers_only_that()
    {
        Buy();
        game.Run(1);
        game.Player.Click("Hatching/Skip");
        game.Run(2);
        game.Player.Click("Hatching/Again/Buy");
        game.Run(1);
        game.Player.Press(Key.Space);
        game.Run(1);
        Assert.Equal((true, false), game.Do(() => (MainSceneUIManager.Instance!.CurrentPopup is SystemDialogPopup, Show.finishButton.Object.IsActive)));
        game.Player.Press(Key.Escape);
        game.Run(1);
        Assert.Equal((ViewNames.HatchEggView, null, true), game.Do(() => (MainSceneUIManager.Instance!.CurrentViewName!.Value, MainSceneUIManager.Instance.CurrentPopup,
            Show.finishButton.Object.IsActive)));
    }

    [Fact]
    public void Who_lacks_the_gems_for_another_egg_reads_it_below_the_name()
    {
        Buy();
        game.Run(1);
        game.Player.Click("Hatching/Skip");
        game.Run(2);
        game.Do(static () => SupplyContainer.Instance.Gems.Amount = 0);
        game.Player.Click("Hatching/Again/Buy");
        game.Run(0.5f);
        Assert.True(game.Do(static () => Edge("Hatching/Title", -0.5f) > Edge("Note/Plate", 0.5f)));

        static float Edge(string widget, float share)
        {
            var box = Objects.Named(widget)!.Get<Widget>()!;
            return box.Object.PointToWorld(new(0, share * box.Size.Y, 0)).Y;
        }
    }

    /// <summary>He has a home for a Triceratops alone, and has hatched a young one of them already.</summary>
    [Fact]
    public void The_panel_tells_and_shows_what_can_hatch_now()
    {
        game.Do(static () =>
        {
            var homes = HabitatManager.Instance;
            while (homes.GetNumberOfHabitats() < homes.numBuildableHabitatNodes) homes.BuildHabitatInstantly(HabitatClass.A);
            Preferences.Protected.SetBool("TriceratopsA1", true);
            Objects.First<ShopUI>()!.ShowPage(ShopPageType.Eggs, clearPreviousPopup: false, null, 1);
            Page.eggShopPanels[^1].previewDinoDuration = 0.2f;
        });
        game.Run(1);
        Assert.False(game.Player.RunUntil(static () => Page.eggShopPanels[^1].previewDinoSpawnPos.GetBelow<Dino>() is { } shown
            && !EggShopObject.HasHome(shown.dinoBlueprint!.characterData), 4));
        game.Do(static () => Page.eggShopPanels[^1].ShowInfo());
        game.Run(1);
        game.Do(static () =>
        {
            var told = Objects.All<SpeciesHatchChanceEntry>().ToDictionary(static row => row.nameLabel.text, static row => row.speciesChanceLabel.text);
            var hatched = Enumerable.Range(0, 4000).Select(static _ =>
            {
                Preferences.Protected.SetInt(Egg.NumEggsHatched, 0);
                string kind = Terms.Say(Speckled.Hatch(out int evolution, EggShopObject.HasHome).Name);
                foreach (var dino in Speckled.dinoChances.Keys)
                    for (int age = 1; age <= 3; age++)
                        if (dino.AssetName + age != "TriceratopsA1") Preferences.Protected.Delete(dino.AssetName + age);
                return kind;
            }).CountBy(static kind => kind).ToDictionary();
            Assert.All(told, row =>
                Assert.Equal(float.Parse(row.Value.TrimEnd('%'), CultureInfo.InvariantCulture), hatched.GetValueOrDefault(row.Key) / 40f, 3f));
            Assert.Contains("0%", told.Values);
        });

        foreach (var page in (ViewNames[])[ViewNames.Follow, ViewNames.MenuShop])
        {
            game.Do(() => MainSceneUIManager.Instance!.ChangeView(page));
            game.Run(2);
        }
        Assert.Null(game.Do(static () => Objects.First<SpeciesHatchChanceEntry>()));
    }

    [Fact]
    public void An_egg_in_a_nest_waits_for_somebody_and_hatches_once()
    {
        var nest = game.Do(() => Objects.First<EggCrackSequence>()!);
        game.Run(12);
        Assert.Equal((true, null), game.Do(() => (nest.Egg.IsActive, Young())));

        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Before it") { Position = nest.Object.Position + 12 * Vector3.UnitZ }));
        game.Run(12);
        Assert.Equal((false, true), game.Do(() => (nest.Egg.IsActive, Young()?.Object.IsActive)));

        Dino? Young() => nest.SpawnPoint.GetBelow<Dino>(alsoInactive: true);
    }

    [Fact]
    public void Without_enough_gems_the_egg_stays_in_the_shop()
    {
        int before = game.Do(() => Inhabitants), tooFew = game.Do(() => SupplyContainer.Instance.Gems.Amount = Speckled.gemCost - 1);
        Buy();
        Assert.Equal((tooFew, before, ViewNames.MenuShop), game.Do(() => (SupplyContainer.Instance.Gems.Amount, Inhabitants,
            MainSceneUIManager.Instance!.CurrentViewName!.Value)));
    }

    static CharacterData Kind(string name) => Assets.Load<CharacterData>("species/" + name)!;

    [Fact]
    public void Whose_mount_falls_while_he_watches_an_egg_sees_the_fallen_at_once()
    {
        game.Do(static () => Keeping.Give("StegosaurusA").PlayAs());
        Buy();
        game.Run(3);
        var fallen = game.Do(static () => Game.CurrentMountedDino!);
        game.Do(() => GameManager.Instance!.cutsceneSequenceManager.PerformDeathSequence(fallen, doFadeOut: false));
        game.Frames(2);
        Assert.InRange(game.Do(() => Vector3.Distance(Camera.Main!.Object.Position, fallen.Object.Position)), 3, 30);
    }

    /// <summary>The cheapest one.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(960, 1080)]
    [InlineData(500, 900)]
    public void The_new_dinosaur_looks_into_the_picture_in_any_window(int width, int height)
    {
        game.Do(() => Screen.Resize(width, height));
        Buy();
        game.Run(1);
        game.Do(static () => Show.Skip());
        game.Run(2);
        var head = game.Do(static () => Camera.Main!.ToViewport(Show.SpawnPoint.GetBelow<Dino>()!.headJoint!.Position));
        Assert.InRange(head.X, 0.05f, 0.95f);
        Assert.InRange(head.Y, 0.05f, 0.95f);
    }

    void Buy()
    {
        game.Do(() => Objects.First<ShopUI>()!.ShowPage(ShopPageType.Eggs, clearPreviousPopup: false, null, 1));
        game.Run(1);
        game.Do(() => Page.eggShopPanels[^1].buyButton!.Click());
        Agree();
    }

    /// <summary>He is asked if it is dear.</summary>
    void Agree() => game.Do(static () => UIFramework.Instance!.currentlySpawnedSystemDialogue?.acceptButton!.Click());
}
