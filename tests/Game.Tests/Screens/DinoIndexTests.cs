using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public sealed class DinoIndexTests : IDisposable
{
    const string paper = "DinoIndexPage/Place/Middle/Paper/";

    readonly GameHost game = GameHost.InBase();

    /// <summary>The player has two Triceratops and a Velociraptor.</summary>
    public DinoIndexTests() => game.Do(() =>
    {
        Keeping.Give("TriceratopsA");
        Keeping.Give("TriceratopsA", 2);
        Keeping.Give("VelociraptorA");
    });

    public void Dispose() => game.Dispose();

    DinoPreviewer Previewer => game.Do(() => DinoIndexViewParent.instance!.dinoPreviewer);
    (string Name, int Evolution) Shown =>
        game.Do(() => (Previewer.CurrentlyPreviewedDino!.characterData.Name, Previewer.CurrentlyPreviewedDino.dinoBlueprint!.CurrentEvolutionLevel));

    void Open()
    {
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
        game.Run(1);
    }

    bool IsOn(string part) => game.Do(() => Objects.Named(paper + part) is not null);

    [Fact]
    public void The_players_own_come_first_then_the_dearest()
    {
        Open();
        game.Do(() =>
        {
            var cards = DinoIndexViewParent.instance!.dinoUIGrid.Cards.OrderBy(card => -card.Object.LocalPosition.Y)
                .ThenBy(card => card.Object.LocalPosition.X).ToArray();
            Assert.Equal(["Triceratops", "Velociraptor"], cards.Take(2).Select(card => card.dinoSpeciesData.Name));
            Assert.Equal([true, true, true, false], cards.Skip(2).Take(4).Select(card => card.dinoSpeciesData.IsPremium));
            Assert.Equal((CharacterDataContainer.allDinosList.Count, "x2"), (cards.Length, cards[0].quantityLabel.text));
            Assert.Single(cards, card => card.dinoAnim.Enabled);
        });
        Assert.Equal(("Triceratops", 2), Shown);
    }

    [Fact]
    public void One_that_waits_in_the_pen_is_no_longer_to_be_hatched()
    {
        var waiting = game.Do(() => Keeping.Catch(DinosaurIDs.AnkylosaurusA));
        var kind = waiting.characterData;
        Open();
        Assert.False(game.Do(() => DinoIndexViewParent.instance!.dinoUIGrid.Cards.Single(card => card.dinoSpeciesData == kind).lockSprite!.IsActive));
        game.Do(() => DinoIndexViewParent.instance!.DinoSelected(kind, isOwned: false));
        Assert.Equal((true, false), (IsOn("Pen"), IsOn("Hatch")));

        game.Player.Click(paper + "Pen");
        Assert.Equal(ViewNames.Main, game.Do(() => MainSceneUIManager.Instance!.CurrentViewName));

        game.Do(() => DinoIndexViewParent.instance!.ShowDinoInIndexView(waiting)); // as its wheel does
        game.Run(1);
        Assert.True(IsOn("Pen"));
        game.Do(() => PenManager.Instance!.RemoveCharacterInPen(waiting, destroyDino: true)); // it has run away
        game.Run(0.1f);
        Assert.Equal((false, true), (IsOn("Pen"), IsOn("Hatch")));
    }

    [Fact]
    public void One_that_comes_while_he_looks_is_his_at_once()
    {
        Open();
        game.Do(static () =>
        {
            HabitatManager.Instance.Promise(Keeping.Kind(DinosaurIDs.TriceratopsA), 3);
            HabitatManager.Instance.Promise(Keeping.Kind(DinosaurIDs.PteranodonA), 1);
        });
        game.Run(0.1f);
        DinoCard CardOf(DinosaurIDs kind) => DinoIndexViewParent.instance!.dinoUIGrid.Cards.Single(card => card.dinoSpeciesData == Keeping.Kind(kind));
        Assert.Equal((("Triceratops", 2), "x3"), (Shown, game.Do(() => CardOf(DinosaurIDs.TriceratopsA).quantityLabel.text)));
        Assert.True(game.Do(() => CardOf(DinosaurIDs.PteranodonA).ownedBadge!.IsActive));
        game.Do(() => CardOf(DinosaurIDs.PteranodonA).Pressed());
        Assert.Equal((("Pteranodon", 1), false), (Shown, IsOn("Hatch")));
    }

    [Fact]
    public void Whoever_reads_about_one_can_teach_it_also_when_another_comes()
    {
        Open();
        game.Do(() => DinoInfoWindow.ShowWindow(Previewer.CurrentlyPreviewedDino!, DinoInfoTabs.Abilities, isOwned: true));
        game.Do(static () => HabitatManager.Instance.Promise(Keeping.Kind(DinosaurIDs.TriceratopsA), 3));
        game.Run(0.5f);
        Assert.NotNull(game.Do(static () => DinoInfoWindow.instance!.Object.GetBelow<UIAbilityWindow>()!.currentEntity));
        game.Do(static () => DinoInfoWindow.instance!.HideExposed());
        game.Run(0.1f);
        Assert.Equal("x3", game.Do(static () => DinoIndexViewParent.instance!.dinoUIGrid.Cards.Single(static card => card.IsSelected).quantityLabel.text));
    }

    [Fact]
    public void Who_has_none_of_a_kind_reads_where_they_live()
    {
        Open();
        Assert.False(IsOn("Home"));
        var (feeder, recovery) = (Previewer.characterFeeder!, Previewer.healingUI!.healEffect!);
        (bool Stars, bool Sparks) Glitter() => (feeder.stars!.ParticleCount > 0, recovery.ParticleCount > 0);
        game.Do(feeder.IncreaseCharacterLevel);
        game.Do(() => recovery.Emit(1)); // as after medicine
        Assert.Equal((true, true), game.Do(Glitter));
        game.Do(static () => DinoIndexViewParent.instance!.DinoSelected(Assets.Load<CharacterData>("species/Trex")!, isOwned: false));
        Assert.Equal("Wild ones live here: Jungle, Snowlands", game.Do(static () => Objects.Named(paper + "Home")!.Get<Label>()!.text));
        Assert.Equal((false, false), game.Do(Glitter)); // it was for the other one
    }

    [Fact]
    public void Nobody_sells_another_one_than_is_shown()
    {
        game.Do(() =>
        {
            var all = HabitatManager.Instance.GetAllInhabitants();
            all[0].Ride();
            HabitatManager.Instance.GetDinoFromHabitat(all[^1].FacilityEntityID)!.DestroyDino(); // as if it was out as well
            DinoIndexViewParent.instance!.ShowDinoInIndexView(all[^1]);
        });
        game.Run(1);
        game.Do(() => Previewer.SellDinoPrompt());
        game.Run(0.5f);
        Assert.Null(game.Do(() => MainSceneUIManager.Instance!.CurrentPopup));
    }

    [Fact]
    public void What_the_shown_one_learns_the_ridden_one_knows()
    {
        var record = game.Do(() => HabitatManager.Instance.GetAllInhabitants()[^1]);
        var ridden = game.Do(() => record.Ride()!.battleEntity!);
        game.Run(1);
        game.Do(() => DinoIndexViewParent.instance!.ShowDinoInIndexView(record));
        game.Run(1);
        game.Do(() =>
        {
            var shown = Previewer.CurrentlyPreviewedDino!.battleEntity!;
            shown.Talents[0].LevelUp();
            ridden.Talents[1].LevelUp();
            record.experienceBasedLeveller.AddXP(10);
            Assert.Equal([1, 1], ridden.Talents.Take(2).Select(static talent => talent.Level));
            Assert.Equal([1, 1], shown.Talents.Take(2).Select(static talent => talent.Level));
            Assert.Equal([1, 1], ridden.Talents.Take(2).Select(talent => new PlayerDino(record.FacilityEntityID).LevelOf(talent.Key)));
        });
    }

    [Fact]
    public void The_players_own_of_a_kind_are_shown_one_after_the_other()
    {
        Open();
        game.Player.Click(paper + "Window/Arrows/Next");
        Assert.Equal(("Triceratops", 1), Shown);
        game.Player.Click(paper + "Window/Arrows/Next");
        Assert.Equal(("Triceratops", 1), Shown);

        // What he does not have of it can be looked at.
        game.Player.Click(paper + "Ages/Third");
        Assert.Equal((("Triceratops", 3), true, false), (Shown, IsOn("Hatch"), IsOn("Riding")));
        Assert.Equal((false, false), (IsOn("Feed"), IsOn("Window/Healing")));
        game.Player.Click(paper + "Ages/Second");
        Assert.Equal((("Triceratops", 2), false, true, false), (Shown, IsOn("Hatch"), IsOn("Riding"), IsOn("Window/Arrows")));
        Assert.Equal((true, true), (IsOn("Feed"), IsOn("Window/Healing")));
    }

    [Fact]
    public void The_great_swimmer_is_chosen_only_in_its_last_age()
    {
        game.Do(() => DinoIndexViewParent.instance!.ShowDinoInIndexView(HabitatManager.Instance.AddDino(Keeping.Kind(DinosaurIDs.Mosasaurus), 1)));
        game.Run(1);
        Assert.Equal(("Mosasaurus", 1), Shown);
        game.Do(() => Assert.Equal([false, false, true], Previewer.dinoEvoButtons.Select(static age => age.Object.GetBelow<Button>(alsoInactive: true)!.Enabled)));

        game.Player.Click(paper + "Ages/Third");
        Assert.Equal(("Mosasaurus", 3), Shown);
        game.Player.Click(game.Do(() => DinoIndexViewParent.instance!.dinoUIGrid.Cards.Single(static card => card.dinoSpeciesData.Name == "Mosasaurus").Object.Path));
        Assert.Equal(("Mosasaurus", 1), Shown);
    }

    [Fact]
    public void The_page_opens_with_the_dinosaur_that_is_asked_for()
    {
        game.Do(() => DinoIndexViewParent.instance!.ShowDinoInIndexView(HabitatManager.Instance.GetInhabitantsMatchingSpeciesAndEvo(Keeping.Kind(DinosaurIDs.TriceratopsA), 1)[0]));
        game.Run(1);
        Assert.Equal(("Triceratops", 1), Shown);
    }

    [Fact]
    public void A_task_shows_the_one_that_lacks_least_even_on_the_open_page_and_food_says_who_gets_it()
    {
        var quest = new CharLevelQuest { DinoSpecies = Species.Triceratops, requiredProgress = 9, useProgressAsRequiredLevel = true };
        game.Do(() =>
        {
            var small = HabitatManager.Instance.GetInhabitantsMatchingSpeciesAndEvo(Keeping.Kind(DinosaurIDs.TriceratopsA), 1)[0];
            HabitatManager.Instance.GetInhabitantsMatchingSpeciesAndEvo(Keeping.Kind(DinosaurIDs.TriceratopsA), 2)[0].experienceBasedLeveller.IncreaseLevel();
            SupplyContainer.Instance.Meat.AddSupply(500, true);
            small.Ride();
        });
        Open();
        Assert.Equal(("Triceratops", 1), Shown);
        game.Do(() => quest.GoTo(OversightModel.Instance.StoryQuestController));
        game.Run(1);
        Assert.Equal(("Triceratops", 2), Shown);
        game.Do(() => Assert.Equal(Keeping.Kind(DinosaurIDs.TriceratopsA).GetPortraitSprite(2), Previewer.characterFeeder!.eater!.sprite));
    }

    [Fact]
    public void Whoever_has_too_little_for_the_next_meal_is_led_to_those_who_bring_food()
    {
        var quest = new CharLevelQuest { DinoSpecies = Species.Triceratops, requiredProgress = 19, useProgressAsRequiredLevel = true };
        game.Do(() =>
        {
            var big = HabitatManager.Instance.GetInhabitantsMatchingSpeciesAndEvo(Keeping.Kind(DinosaurIDs.TriceratopsA), 2)[0];
            big.LevelUp(18 - big.Level);
            SupplyContainer.Instance.Meat.Amount = big.NextMeal - 1;
        });
        Open();
        game.Do(() => quest.GoTo(OversightModel.Instance.StoryQuestController));
        game.Run(1);
        Assert.Equal(ViewNames.Follow, game.Do(() => MainSceneUIManager.Instance!.CurrentViewName));
        game.Do(() =>
        {
            SupplyContainer.Instance.Meat.Amount++;
            quest.GoTo(OversightModel.Instance.StoryQuestController);
        });
        game.Run(1);
        Assert.Equal(("Triceratops", 2), Shown);
    }

    [Fact]
    public void Whoever_is_to_feed_one_that_is_full_grown_hears_that_it_must_evolve()
    {
        var quest = new CharLevelQuest { DinoSpecies = Species.Triceratops, requiredProgress = 25, useProgressAsRequiredLevel = true };
        game.Do(() =>
        {
            foreach (var own in HabitatManager.Instance.GetAllInhabitants().Where(static own => own.characterData.species == Species.Triceratops))
                own.LevelUp(own.CurrentLevelCap - own.Level);
            Assert.False(quest.GoToActionDrawsPath);
            Assert.Contains("evolve", quest.Advice);
            quest.GoTo(OversightModel.Instance.StoryQuestController);
        });
        game.Run(1);
        Assert.Equal(("Triceratops", 2), Shown);
    }

    [Fact]
    public void A_dinosaur_is_sold_after_a_question()
    {
        Open();
        int silver = game.Do(() => SupplyContainer.Instance.Gold.Amount);
        game.Player.Click(paper + "Actions/Sell");
        game.Run(1);
        game.Do(() => Assert.Equal("Sell Triceratops for 200 silver?", UIFramework.Instance!.currentlySpawnedSystemDialogue!.bodyLabel!.text));
        game.Player.Click(game.Do(() => UIFramework.Instance!.currentlySpawnedSystemDialogue!.acceptButton!.Object.Path));
        game.Run(1);

        Assert.Equal((("Triceratops", 1), 200, 2), (Shown, game.Do(() => SupplyContainer.Instance.Gold.Amount) - silver,
            game.Do(() => HabitatManager.Instance.InhabitantCount)));
        Assert.Equal(1, game.Do(static () => DinoIndexViewParent.instance!.dinoUIGrid.Cards.Single(static card => card.IsSelected).DisplayDino.dinoBlueprint!.CurrentEvolutionLevel));
    }

    [Fact]
    public void One_with_a_saddle_is_ridden_out()
    {
        game.Do(() => HabitatManager.Instance.GetInhabitantsMatchingSpeciesAndEvo(Keeping.Kind(DinosaurIDs.TriceratopsA), 1)[0].SetIsSaddled(true));
        Open();
        string Button() => game.Do(() => Previewer.rideButton.rideOrEquipText.text);
        Assert.Equal("Equip", Button());
        game.Player.Click(paper + "Window/Arrows/Next");
        Assert.Equal("Ride", Button());

        game.Player.Click(paper + "Riding/Ride");
        game.Run(1);
        Assert.Equal((ViewNames.Follow, 1), game.Do(() => (MainSceneUIManager.Instance!.CurrentViewName,
            Game.CurrentMountedDino!.dinoBlueprint!.CurrentEvolutionLevel)));

        game.Do(() => DinoIndexViewParent.instance!.ShowDinoInIndexView((PlayerDino)Game.CurrentMountedDino!.dinoBlueprint!));
        game.Run(1);
        game.Player.Click(paper + "Actions/Sell");
        Assert.Null(game.Do(() => MainSceneUIManager.Instance!.CurrentPopup)); // he sits on it
    }

    [Fact]
    public void The_one_that_waits_outside_wears_the_saddle_that_it_gets_on_the_page()
    {
        var waiting = game.Do(static () =>
        {
            var record = HabitatManager.Instance.GetAllInhabitants()[0];
            HabitatManager.Instance.MoveOutOfHabitat(record.FacilityEntityID, Game.LocalRider!, progressQuest: false, playAsWild: true);
            CraftingData.Instance!.CraftingResourcesAndCraftables.GetCorrectSaddle(record.characterData.species)!.Amount = 1;
            return Game.CurrentMountedDino!;
        });
        game.Run(1);
        game.Do(() => Game.LocalRider!.DismountInstant()); // as he does to tame another one
        Assert.False(game.Do(() => waiting.saddle!.ActiveSelf));

        game.Do(() => DinoIndexViewParent.instance!.ShowDinoInIndexView(waiting));
        game.Run(1);
        game.Player.Click(paper + "Riding/Ride");
        game.Player.Tap(game.Do(static () => Input.Pointer)); // a double click does not ride away as well
        game.Run(0.5f);
        Assert.Equal((true, true, null), game.Do(() => (waiting.dinoBlueprint!.IsSaddled, waiting.saddle!.ActiveSelf, Game.CurrentMountedDino)));
    }

    [Fact]
    public void Who_is_wild_becomes_a_rider_again_with_the_key()
    {
        bool IsWild() => game.Do(static () => Game.LocalRider!.PlayingAsDino);
        game.Do(static () =>
        {
            foreach (var dino in HabitatManager.Instance.GetAllInhabitants())
            {
                dino.SetIsSaddled(true);
                dino.LevelUp(10);
            }
        });
        Open();
        game.Player.Click(paper + "Riding/Wild");
        game.Run(2);
        Assert.True(IsWild());

        Open();
        game.Player.Click(paper + "Riding/Ride");
        Assert.True(game.Do(static () => UIFramework.Instance!.IsShowingInfo)); // with which key
        game.Run(1);
        game.Do(static () => ((PlayerDino)Game.CurrentMountedDino!.dinoBlueprint!).SetIsSaddled(false));
        game.Player.Press(Key.R); // without a saddle he can only get off, and on as before
        game.Run(1);
        Assert.Equal((null, false), (game.Do(static () => Game.CurrentMountedDino), IsWild()));
        game.Player.Press(Key.R);
        game.Run(1);
        Assert.True(IsWild());

        game.Do(static () => ((PlayerDino)Game.CurrentMountedDino!.dinoBlueprint!).SetIsSaddled(true));
        game.Player.Press(Key.R);
        game.Run(1);
        Assert.False(IsWild());
    }

    [Fact]
    public void Nobody_takes_a_fresh_one_into_a_fight()
    {
        var hurt = game.Do(() =>
        {
            foreach (var dino in HabitatManager.Instance.GetAllInhabitants()) dino.SetIsSaddled(true);
            var raptor = HabitatManager.Instance.GetInhabitantsMatchingSpeciesAndEvo(Keeping.Kind(DinosaurIDs.VelociraptorA), 1)[0];
            raptor.Ride();
            return Game.CurrentMountedDino!;
        });
        Open();
        game.Player.Click("DinoIndexPage/Place/Middle/List/Cards/Card TriceratopsA");
        game.Do(() => hurt.battleEntity!.SetInCombat(true));
        game.Player.Click(paper + "Riding/Ride");
        Assert.Equal((hurt, true), game.Do(() => (Game.CurrentMountedDino, UIFramework.Instance!.IsShowingInfo)));
    }

    [Fact]
    public void One_left_far_behind_comes_to_the_player()
    {
        var rider = game.Do(() => Game.LocalRider!);
        var dino = game.Do(() => HabitatManager.Instance.GetAllInhabitants()[0]);
        game.Do(() => dino.SetIsSaddled(true));
        game.Do(() => dino.Ride());
        game.Run(1);
        game.Do(rider.DismountInstant);
        game.Do(() => rider.joyPawn.MoveTo(rider.Object.Position + new Vector3(0, 0, 60)));
        game.Run(1);

        var stood = rider.Object.Position;
        game.Do(() => DinoIndexViewParent.instance!.ShowDinoInIndexView(dino));
        game.Run(1);
        game.Player.Click(paper + "Riding/Ride");
        game.Run(1.5f);
        Assert.Equal(dino, game.Do(() => rider.MountedDino?.dinoBlueprint));
        Assert.InRange(Vector3.Distance(stood, rider.Object.Position), 0, 5);
    }

    [Fact]
    public void The_window_about_a_dinosaur_tells_what_it_is()
    {
        Open();
        game.Player.Click(paper + "Actions/Bio");
        game.Run(1);
        game.Do(() =>
        {
            var about = Objects.First<DinoBioUI>()!;
            Assert.Equal(("Triceratops", "Three horns and a will of its own"), (about.dinoHeader.text, about.dinoDescriptingSubHeadingLabel!.text));
            Assert.Equal("Horned", about.detailedInfoWidget.genusLabel.text);
            Assert.NotNull(about.spawnedDino);
        });
        var table = game.Do(static () => Objects.First<DinoBioUI>()!.modelTurnTable);
        var facing = table.Object.LocalRotation;
        game.Do(() => ((IPointerListener)table).OnDrag(new(-30, 0)));
        game.Player.Click("Popups/DinoInfo/Sheet/Close");
        game.Run(1);
        Assert.False(IsOn("/DinoInfo/Sheet"));
        Assert.Equal(("Triceratops", 2), Shown);

        game.Player.Click(paper + "Actions/Bio");
        game.Run(1);
        Assert.Equal(facing, table.Object.LocalRotation);
    }

    [Fact]
    public void Whoever_closes_the_window_it_opens_again_with_one_page()
    {
        Open();
        game.Player.Click(paper + "Evolve");
        game.Run(1);
        Assert.True(ShowsEvolution());
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());
        game.Run(1);
        game.Player.Click(paper + "Actions/Bio");
        game.Run(1);
        Assert.False(ShowsEvolution());

        bool ShowsEvolution() => game.Do(static () => Objects.Named("DinoInfo/Sheet/Evolution/Next") is { IsActive: true });
    }
}
