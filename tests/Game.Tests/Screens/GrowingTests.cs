/*
 * Plays feeding, levelling and evolving through the real pages, by clicks on object paths, and
 * compares level, evolution, food and gems afterwards. The constructor gives the base one dinosaur
 * and opens the index page; each test then sets Purse, often skips ahead with GrowTo, clicks, and
 * lets game time run before it looks. Game state is read and changed inside game.Do, while clicks
 * and the passing of time happen outside it. The amounts in the tests depend on each other: a meal
 * is 50 food, and the first evolution takes 100.
 */
namespace PexloGames.Tests;

/// <summary>A young Triceratops on the page of all dinosaurs, and what makes it grow.</summary>
public sealed class GrowingTests : IDisposable
{
    /// <summary>
    /// The first path lies on the index page, the second in the window that the page's own Evolve
    /// button opens. So a test clicks paper + "Evolve" before it clicks evolve.
    /// </summary>
    const string paper = "DinoIndexPage/Place/Middle/Paper/", evolve = "DinoInfo/Sheet/Evolution/Next/Evolve";

    readonly GameHost game = GameHost.InBase();

    public GrowingTests()
    {
        game.Do(() =>
        {
            // The dinosaur must live in the base before the view changes, so that the page has one
            // to show when it opens.
            Keeping.Give("TriceratopsA");
            MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex);
        });
        game.Run(1);
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Looked up anew at each use, and the first inhabitant is the one given in the constructor.
    /// Grown and GrowTo use it inside their own game.Do, so these calls nest.
    /// </summary>
    PlayerDino Dino => game.Do(() => HabitatManager.Instance.GetAllInhabitants()[0]);
    (int Level, int Evolution) Grown => game.Do(() => (Dino.Level, Dino.CurrentEvolutionLevel));

    (int Food, int Gems) Purse
    {
        get => game.Do(() => (SupplyContainer.Instance.Meat.Amount, SupplyContainer.Instance.Gems.Amount));
        set => game.Do(() => (SupplyContainer.Instance.Meat.Amount, SupplyContainer.Instance.Gems.Amount) = value);
    }


    /// <summary>
    /// Raises the level directly, without meals, so Purse stays as it was. A dinosaur already at
    /// that level or above is left alone.
    /// </summary>
    void GrowTo(int level) => game.Do(() =>
    {
        while (Dino.Level < level) Dino.experienceBasedLeveller.IncreaseLevel();
    });

    void Click(string part, float seconds = 1)
    {
        game.Player.Click(part);
        game.Run(seconds);
    }

    [Fact]
    public void It_learns_from_food_until_it_must_evolve()
    {
        Purse = (150, 0);
        Click(paper + "Feed");
        Assert.Equal(((2, 1), (100, 0)), (Grown, Purse));
        Assert.Equal("Level 2! It can learn something in the dino index. Health: 2,020 → 2,040", game.Told);
        // Level 1 took one meal, but level 2 needs 100 experience, so this second meal only fills
        // half the bar.
        Click(paper + "Feed");
        Assert.Equal(((2, 1), (50, 0)), (Grown, Purse));
        Assert.Equal("50/100", game.Do(() => DinoIndexViewParent.instance!.dinoPreviewer.healthbarAndXP.xpLabel.text));

        Assert.True(game.Do(IsWildLocked));
        GrowTo(10);
        Assert.False(game.Do(IsWildLocked));
        // At level 10 without an evolution the button must take no food: 50 remain.
        Click(paper + "Feed");
        Assert.Equal(((10, 1), (50, 0)), (Grown, Purse));

        static bool IsWildLocked() => DinoIndexViewParent.instance!.dinoPreviewer.rideButton.wildLockIconSprite.ActiveSelf;
    }

    [Fact]
    public void After_the_first_evolution_he_has_time_for_the_new_body()
    {
        Purse = (500, 0);
        GrowTo(10);
        Click(paper + "Evolve");
        // A tenth of a second leaves the evolution still showing, so that the tutorial can be
        // finished and the end of the show awaited below.
        Click(evolve, 0.1f);
        game.Do(static () => Objects.First<EvolveTutorial>()!.RaiseTutorialFinished());
        var page = game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup!.Object.Get<EvolvePopupUI>()!);
        Assert.True(page.ShowsEvolution);
        Assert.True(game.Player.RunUntil(() => !page.ShowsEvolution, 10));

        // Counted from the end of the show, the window must stay for at least 4.5 seconds and be
        // gone after 5.5.
        game.Run(4.5f);
        Assert.NotNull(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup));
        game.Run(1);
        Assert.Null(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup));
    }

    [Fact]
    public void Levels_that_had_to_wait_are_told_as_one()
    {
        // This message occupies the line while three levels are gained. When it is over, one
        // message covers them all: health rises by 20 a level, so 2,020 becomes 2,080. The empty
        // line after that shows that levels 2 and 3 were not queued separately.
        game.Do(static () => Tell.Player("Something else"));
        GrowTo(4);
        Assert.Equal("Something else", game.Told);
        game.Run(6.2f);
        Assert.Equal("Level 4! It can learn something in the dino index. Health: 2,020 → 2,080", game.Told);
        game.Run(6.2f);
        Assert.Equal("", game.Told);
    }

    [Fact]
    public void Held_down_the_button_feeds_on_until_the_food_is_gone_and_to_let_go_is_no_click()
    {
        Purse = (520, 0);
        Click(paper + "Feed");
        // The click took one meal and left 470 food at level 2. Holding adds the two meals to
        // level 3, which leaves 370; if letting go counted as a click, another 50 would be
        // missing.
        Hold(1);
        Assert.Equal((3, 370), (Grown.Level, Purse.Food)); // a new level is time to let go

        Hold(4);
        // Levels 3 and 4 take three and four meals, so 350 food go and 20 remain. That is less
        // than a meal, yet the held button must not bring up the question about gems.
        Assert.Equal((5, 20), (Grown.Level, Purse.Food));
        Assert.Null(game.Do(static () => Objects.Named("NeedMoreCurrency")));

        void Hold(float seconds)
        {
            // Touches wherever the pointer was left, so a click on the Feed button has to come
            // first.
            var at = game.Do(() => Input.Pointer);
            game.Player.Touch(at, true);
            game.Run(seconds);
            game.Player.Touch(at, false);
            game.Run(0.5f);
        }
    }

    [Fact]
    public void Who_has_taught_it_all_it_can_learn_is_not_told_to_do_so()
    {
        game.Do(static () => Tell.Player("Something else"));
        GrowTo(4);
        game.Do(() =>
        {
            // Each LevelUp has to use up points, or the loop would not end. First throws if points
            // remain but no ability can be learnt.
            var points = Dino.CurrentBattleEntity!;
            while (points.AbilityPoints > 0) points.AllNonBasicAbilities().First(ability => ability.CanBeLearntBy(points)).LevelUp();
        });
        // Long enough for the first message to pass and the waiting one to have its turn. With no
        // points left to spend, it must not appear.
        game.Run(7);
        Assert.Equal("", game.Told);
    }

    [Fact]
    public void Gems_pay_for_the_food_that_is_missing()
    {
        // A meal lacks 31 food. Closing the question costs nothing; spending takes the 19 food and
        // 2 gems.
        Purse = (19, 5);
        Click(paper + "Feed");
        Click("NeedMoreCurrency/Sheet/Answers/Close");
        Assert.Equal(((1, 1), (19, 5)), (Grown, Purse));

        Click(paper + "Feed");
        Click("NeedMoreCurrency/Sheet/Answers/Spend");
        Assert.Equal(((2, 1), (0, 3)), (Grown, Purse));
    }

    [Fact]
    public void Who_presses_once_too_often_after_a_new_level_is_not_asked_to_buy_food()
    {
        Purse = (50, 5);
        while (Grown.Level < 2) Click(paper + "Feed", seconds: 0.4f);
        Click(paper + "Feed", seconds: 0.4f);
        Assert.Equal(((2, 1), (0, 5)), (Grown, Purse));
        Assert.Null(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup));

        game.Run(2);
        Click(paper + "Feed");
        Assert.NotNull(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup));
    }

    [Fact]
    public void Food_for_the_next_level_that_makes_no_whole_meal_takes_one_gem_and_nobody_reads_that_none_is_missing()
    {
        // Leaves the dinosaur 10 experience short of level 2. The 30 food would cover that but not
        // a whole meal, so the answer takes 10 food and one gem.
        game.Do(() => Dino.experienceBasedLeveller.AddXP(Dino.experienceBasedLeveller.GetXpNeededToLevelUp() - 10));
        Purse = (30, 5);
        Click(paper + "Feed");
        game.Do(() =>
        {
            var question = Objects.First<NeedMoreCurrencyPopup>()!;
            Assert.StartsWith("Your food isn't enough for a whole meal.", question.bodyLabel.UiLabel.text);
            Assert.Equal("Wild dinosaurs leave you food when you beat them", question.makeOneLabel.text);
        });
        Click("NeedMoreCurrency/Sheet/Answers/Spend");
        Assert.Equal(((2, 1), (20, 4)), (Grown, Purse));
    }

    [Fact]
    public void It_evolves_when_it_is_old_enough_and_gets_what_it_needs()
    {
        Purse = (100, 0);
        Click(paper + "Evolve");
        // At level 1 the button must do nothing, even though the 100 food are there.
        Click(evolve);
        Assert.Equal(((1, 1), (100, 0)), (Grown, Purse));

        Click("DinoInfo/Sheet/Tabs/ToBio");
        game.Do(() => TimeScaleUtility.Pause(this)); // as a lesson does
        // Time stands still here, so the count can only reach 100/100 if it runs without game
        // time.
        Click("DinoInfo/Sheet/Tabs/ToEvolution", seconds: 2);
        Assert.Equal("100/100", game.Do(() => Objects.First<EvolveIngredientSlot>()!.quantityLabel.text));
        game.Do(() => TimeScaleUtility.Resume(this));

        GrowTo(10);
        Assert.Null(game.Do(static () => Objects.First<EvolvePopupUI>()!.evolveButton.shown)); // no longer as if it was too young
        game.Do(() => TimeScaleUtility.Pause(this)); // a lesson waits for him in the world
        Click(evolve, seconds: 8);
        Assert.Equal(((10, 2), (0, 0)), (Grown, Purse));
        game.Do(() =>
        {
            var page = Objects.First<EvolvePopupUI>()!;
            Assert.Equal(("02", "It can evolve at level 20"), (page.evoLevel.text, page.evolutionRequiredLevelLabel.text));
            // The models of the show must be cleared away once it is over.
            Assert.Empty(page.evoSequence.modelPivot.Children);
        });
        Click("DinoInfo/Sheet/Tabs/ToBio");
        Assert.Equal("portrait/TriceratopsA 2", game.Do(static () => Objects.First<DinoBioUI>()!.dinoIconSprite.sprite));
        // The meshes are counted from zero, so index 1 is the second evolution.
        Assert.True(game.Do(static () => Objects.First<DinoBioUI>()!.spawnedDino!.evolutionMeshes[1].mesh!.Object.ActiveSelf));
        Click("DinoInfo/Sheet/Close");
        // The card, the preview and the feeding button behind the window must also have followed
        // the evolution.
        Assert.Equal(2, game.Do(static () => Objects.All<DinoCard>().First(static card => card.isOwned).DisplayDino.EvolutionLevel));
        Assert.Equal(2, game.Do(() => DinoIndexViewParent.instance!.dinoPreviewer.CurrentlyPreviewedDino!.dinoBlueprint!.CurrentEvolutionLevel));
        Assert.Equal(1, game.Do(static () => Objects.First<CharacterFeeder>()!.costLabel.alpha)); // it can eat again, though he has no food left
    }

    [Fact]
    public void What_is_paid_for_still_shows_after_a_look_at_another_page_and_its_sparks_are_over()
    {
        GrowTo(10);
        game.Do(() => Dino.EvolutionPercent = 57);
        Click(paper + "Evolve");
        game.Do(static () => Objects.First<EvolvePopupUI>()!.attemptEvolutionEmission.Object.ActiveSelf = true); // as after a try
        Click("DinoInfo/Sheet/Tabs/ToBio");
        Click("DinoInfo/Sheet/Tabs/ToEvolution");
        var page = game.Do(static () => Objects.First<EvolvePopupUI>()!);
        Assert.Equal(("57%", false), (page.progressBar.valueLabel!.text, page.attemptEvolutionEmission.IsPlaying));
    }

    /// <summary>
    /// Null watches the whole show for 8 seconds; the others leave the tab in the middle of it or
    /// almost at once. The evolution must count in each case, and the page must show the new body
    /// on return.
    /// </summary>
    [Theory, InlineData(null), InlineData(2f), InlineData(0.05f)]
    public void After_one_evolution_it_can_try_the_next(float? looksAwayAfter)
    {
        Purse = (500, 0);
        GrowTo(10);
        Click(paper + "Evolve");
        game.Do(() => TimeScaleUtility.Pause(this));
        Click(evolve, looksAwayAfter ?? 8);
        if (looksAwayAfter is not null)
        {
            Click("DinoInfo/Sheet/Tabs/ToBio");
            // Leaving the show must not lift the pause that the test itself holds.
            Assert.Equal(0, game.Do(static () => Time.Scale));
            Click("DinoInfo/Sheet/Tabs/ToEvolution");
        }
        // With no model the left side is compared to null, so the test fails here instead of
        // throwing.
        Assert.Equal(2, game.Do(() => Objects.First<EvolvePopupUI>()!.characterModel?.dinoBlueprint!.CurrentEvolutionLevel));

        GrowTo(20);
        Click(evolve);
        // The first evolution took 100 food and the second takes the other 400.
        Assert.Equal((0, 0), Purse);
    }

    [Fact]
    public void Gems_evolve_it_at_once()
    {
        Purse = (10, 20);
        GrowTo(10);
        GemEvolveArgs? told = null;
        game.Do(() => Objects.First<EvolvePopupUI>()!.OnGemSpendForEvolve.Add(args => told = args));
        Click(paper + "Evolve");
        Click(evolve);
        SoundTests.Ears ears = new();
        // Listening starts only after the evolve click, so the sound found below belongs to the
        // evolution that the gems paid for.
        game.Do(() => AudioListener.Speakers = ears);
        Click("NeedMoreCurrency/Sheet/Answers/Spend");
        Assert.Contains("ui_evolve", ears.Now.Keys);

        // One attempt is enough early in the story: 90 food are missing, which are 3 gems.
        Assert.Equal(((10, 2), (0, 17)), (Grown, Purse));
        // The event comes after the change: it already reports evolution 2.
        Assert.Equal((2, 3), (told!.Value.currentEvolutionLevel, told.Value.gemCost));

        // The question has left the window its dinosaur.
        int points = game.Do(() => Dino.CurrentBattleEntity!.AbilityPoints);
        Click("DinoInfo/Sheet/Tabs/ToAbilities");
        Click("DinoInfo/Sheet/Abilities/Learning/Learn");
        Assert.Equal(points - 1, game.Do(() => Dino.CurrentBattleEntity!.AbilityPoints));
        Assert.DoesNotContain("ui_evolve", ears.Now.Keys); // its page is closed
    }

    [Fact]
    public void Its_picture_beside_the_players_name_grows_with_it()
    {
        game.Do(() =>
        {
            Dino.Ride();
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
        });
        game.Run(1);
        game.Do(() => Dino.Evolve(1));
        // No time runs after Evolve, so the picture has to change at once and not on a later
        // frame.
        Assert.Equal("portrait/TriceratopsA 2", game.Do(static () => Objects.First<MainViewCharacterInfoDisplay>()!.portraitSprite.sprite));
    }
}
