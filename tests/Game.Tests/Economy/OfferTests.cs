namespace PexloGames.Tests;

public sealed class OfferTests : IDisposable
{
    const string yes = "Confirm/Sheet/Answers/AcceptButton";
    static readonly DateTime noon = new(2026, 3, 5, 12, 0, 0);

    readonly TemporaryFolder saves = new();
    readonly SetClock clock = new(noon);
    GameHost game;

    public OfferTests() => game = Begin();

    public void Dispose()
    {
        game.Dispose();
        saves.Dispose();
    }

    static OfferStartController Packs => Objects.First<OfferStartController>()!;
    static OfferController Groups => Objects.First<OfferController>()!;

    GameHost Begin()
    {
        var begun = GameHost.InBase(saves: saves);
        begun.Do(() => TimeProvider.Instance = clock);
        return begun;
    }

    void BeginAgain()
    {
        game.Dispose();
        game = new GameHost(saves: saves);
        game.Do(() =>
        {
            TimeProvider.Instance = clock;
            Scenes.Load(SceneNames.INIT_SCENE);
        });
        game.RunUntilHome();
        game.SendHerdsAway();
    }

    [Fact]
    public void A_pack_is_on_sale_for_its_days_also_while_the_game_is_closed()
    {
        int ended = 0;
        game.Do(() => Packs.starterOffer.TryActivateOffer());
        clock.Time = noon.AddDays(2);
        BeginAgain();
        game.Do(() =>
        {
            Assert.Equal((true, noon.AddDays(3)), (Packs.starterOffer.Active, Packs.starterOffer.expiryDate!.Value));
            Packs.starterOffer.OnOfferExpired.Add(_ => ended++);
            clock.Time = noon.AddDays(3).AddSeconds(1);
        });
        game.Run(3);
        game.Do(() =>
        {
            Packs.starterOffer.Purchase();
            Assert.Equal((1, false, false, 20), (ended, Packs.starterOffer.Active, Packs.starterOffer.TryActivateOffer(),
                SupplyContainer.Instance.Gems.Amount));
        });
    }

    [Fact]
    public void A_pack_that_ends_while_he_looks_at_it_makes_way()
    {
        game.Do(static () =>
        {
            Packs.starterOffer.TryActivateOffer();
            Packs.packOfferController.ShowOffer(Packs.starterOffer);
        });
        game.Run(1);
        clock.Time = noon.AddDays(4);
        game.Run(2);
        Assert.Equal((null, true), game.Do(static () => (MainSceneUIManager.Instance!.CurrentPopup, UIFramework.Instance!.IsShowingInfo)));
    }

    [Fact]
    public void A_pack_gives_all_that_is_in_it_once()
    {
        game.Do(() =>
        {
            var pack = Packs.starterOffer;
            pack.TryActivateOffer();
            SupplyContainer.Instance.Gems.Amount = 10;
            pack.Purchase();
            pack.Purchase();
            Assert.Equal((0, 1800, 1), (SupplyContainer.Instance.Gems.Amount, SupplyContainer.Instance.Gold.Amount, HabitatManager.Instance.InhabitantCount));
        });
        BeginAgain();
        game.Do(() => Assert.Equal((true, false, 1), (Packs.starterOffer.HasBeenPurchased, Packs.starterOffer.TryActivateOffer(),
            HabitatManager.Instance.InhabitantCount)));
    }

    [Theory]
    [InlineData("Stop the hunters", false)]
    [InlineData("Sneak past the shadow", true)]
    public void Nothing_is_offered_before_a_task_that_needs_attention_nor_what_he_cannot_pay_or_has(string task, bool hasIt)
    {
        bool IsOffered(float seconds) => game.Player.RunUntil(static () => Objects.First<PackOfferUI>() is not null, seconds);
        StorySteps.GoTo(game, task);
        game.Travel(SceneNames.JUNGLE_SCENE);
        game.Do(static () =>
        {
            DialogueManager.Instance!.StopConversationInstant();
            Packs.usePopup = true;
        });
        game.Travel(SceneNames.BASE_SCENE);
        Assert.False(IsOffered(8));

        StorySteps.GoTo(game, "Search the mill");
        StorySteps.HearOut(game);
        var gems = game.Do(static () => SupplyContainer.Instance.Gems);
        game.Do(() => gems.Amount = Packs.starterOffer.Cost - 1);
        Assert.False(IsOffered(8));
        if (hasIt) game.Do(static () => HabitatManager.Instance.AddDino(Packs.starterOffer.Dinos[0].charData, 1));
        game.Do(() => gems.Amount++);
        Assert.Equal(!hasIt, IsOffered(10));
    }

    [Fact]
    public void A_dinosaur_from_a_pack_introduces_itself_and_leads_him_to_its_page()
    {
        game.Do(() =>
        {
            SupplyContainer.Instance.Gems.Amount = 100;
            Packs.starterOffer.TryActivateOffer();
            Packs.packOfferController.ShowOffer(Packs.starterOffer);
        });
        game.Run(1);
        game.Player.Click("Popups/Offer/Place/Starter/Card/Buy");
        game.Run(1.5f);
        Assert.True(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup is NewDinoPopup { Showing: true }));

        game.Player.Click("NewDino/Sheet/Answers/Visit");
        game.Run(1.5f);
        Assert.Equal((null, ViewNames.DinoIndex), game.Do(static () => (MainSceneUIManager.Instance!.CurrentPopup, MainSceneUIManager.Instance.CurrentViewName)));
    }

    [Fact]
    public void Medicine_from_a_pack_teaches_how_to_make_it_and_the_pack_stays()
    {
        game.Do(() =>
        {
            var pack = Packs.otherOffers.Single(offer => offer.UNIQUE_OFFER_NAME_TERM == "Healer");
            pack.Purchase();
            pack.Purchase();
            Assert.Equal((8, true), (SupplyContainer.Instance.Gems.Amount, pack.Active));
            Assert.True(CraftingData.Instance!.Recipes.GetItemRecipe(CraftingResourcesAndCraftableKeys.ADVANCED_MEDKIT)!.Unlocked);
        });
    }

    [Fact]
    public void The_page_of_packs_shows_those_on_sale_and_drops_what_was_bought()
    {
        int Shown() => game.Do(() => Objects.All<PackOfferUI>().Count());
        game.Do(() =>
        {
            SupplyContainer.Instance.Gems.Amount = 100;
            Objects.First<ShopUI>()!.ShowPackPage(Packs.otherOffers[0]);
        });
        game.Run(1.5f);
        Assert.Equal(4, Shown());
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        game.Run(0.1f);
        game.Do(() => Objects.First<ShopUI>()!.ShowPackPage(Packs.otherOffers[0]));
        game.Run(1.5f);
        Assert.Equal(4, Shown()); // also for whoever changes his mind at once
        game.Player.Click("Hunters/Card/Buy");
        game.Run(0.5f);
        Assert.Equal(4, Shown()); // for so much he is asked first
        game.Player.Click(yes);
        game.Run(0.5f);
        Assert.Equal(3, Shown());
        game.Do(() => Assert.Equal((55, HabitatLevel.Advanced, 1),
            (SupplyContainer.Instance.Gems.Amount, HabitatManager.Instance.builtHabitats[0].habitatLevel, HabitatManager.Instance.InhabitantCount)));

        game.Do(() =>
        {
            Packs.starterOffer.TryActivateOffer();
            Objects.First<ShopUI>()!.ShowPackPage(Packs.starterOffer);
        });
        game.Run(1.5f);
        Assert.Equal(4, Shown());
    }

    [Fact]
    public void A_pack_brings_a_habitat_of_its_own_size()
    {
        game.Do(() =>
        {
            SupplyContainer.Instance.Gems.Amount = 100;
            HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.C);
            HabitatManager.Instance.builtHabitats[0].StartUpgradeTimer();
            Packs.otherOffers.OfType<PackOffer>().First(static pack => pack.giveHabitat).Purchase();
            Assert.Equal([(HabitatLevel.Basic, true), (HabitatLevel.Advanced, false)],
                HabitatManager.Instance.builtHabitats.Select(static home => (home.habitatLevel, home.IsUpgrading)));
        });
    }

    [Theory, InlineData(4, true), InlineData(17, false)]
    public void What_is_for_the_first_days_is_offered_in_the_first_ranks(int rank, bool isOffered)
    {
        game.Do(() =>
        {
            Packs.starterOffer.TryActivateOffer();
            OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(rank);
        });
        BeginAgain();
        game.Run(1);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        game.Run(1);
        game.Do(() => Assert.Equal((true, isOffered), (Packs.currentlyDisplayedOffer is not null, Packs.currentlyDisplayedOffer == Packs.starterOffer)));
    }

    [Fact]
    public void The_button_of_a_pack_goes_as_a_whole_when_another_takes_its_place()
    {
        game.Do(() => OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(3));
        for (int arrival = 0; arrival < 3; arrival++) game.Do(() => EnvironmentSceneChanger.RaiseNewSceneLoaded(new(SceneNames.BASE_SCENE)));
        game.Frames(1);
        Assert.Single(game.Do(() => Packs.offerButtonTransform.Children));
    }

    [Fact]
    public void The_button_of_a_pack_leads_to_it_and_its_time_is_told()
    {
        game.Do(static () =>
        {
            Packs.starterOffer.TryActivateOffer();
            Objects.First<ShopUI>()!.ShowPackPage(Packs.otherOffers[^1]);
        });
        game.Run(2.5f);
        Assert.Equal("3 days 0 hours 0 minutes left", game.Do(static () => Objects.Named("Starter/Card/Time/Text")!.Get<Label>()!.text));
        game.Player.Click("Builder/Card/Buy");
    }

    [Fact]
    public void Arrows_lead_to_the_packs_that_do_not_fit()
    {
        const string arrows = "Goods/Shelf/Arrows/";
        (bool, bool) Shown() => game.Do(() => (Objects.Named(arrows + "Before") is not null, Objects.Named(arrows + "Next") is not null));
        game.Do(() => Objects.First<ShopUI>()!.ShowPage(ShopPageType.Pack, clearPreviousPopup: false, null, 1));
        game.Run(1.5f);
        Assert.Equal((false, true), Shown());
        game.Player.Click(arrows + "Next");
        game.Run(1);
        Assert.Equal((true, false), Shown());
        game.Player.Click("Builder/Card/Buy");
        Assert.Equal(12, game.Do(() => SupplyContainer.Instance.Gems.Amount));
    }

    [Fact]
    public void A_group_lists_its_offers_and_sells_no_companion_twice()
    {
        const string list = "OfferGroup/Sheet/List/";
        game.Do(() =>
        {
            SupplyContainer.Instance.Gems.Amount = 40; // little enough to be asked
            Groups.StartOfferGroups();
            Groups.ShowOfferGroup(0, specialOffer: false);
            ((PackOffer)Groups.offerGroups[0].offers[^1]).Companions[0].Get<Companion>()!.Unlock();
        });
        game.Run(1);
        foreach (string part in (string[])[list + "Kite/Buy", list + "A nest/Buy", yes, list + "Kite"])
        {
            game.Player.Click(part);
            game.Run(0.5f);
        }
        game.Do(() =>
        {
            Assert.Equal((28, 2), (SupplyContainer.Instance.Gems.Amount, Objects.All<PackOfferPanelUI>().Count()));
            Assert.NotNull(Objects.Named("OfferGroup/Sheet/Offer/Kite"));
        });
    }

    [Fact]
    public void Who_buys_another_offer_from_the_list_goes_on_looking_at_the_same_one()
    {
        const string list = "OfferGroup/Sheet/List/";
        OpenGroup();
        foreach (string part in (string[])[list + "A nest", list + "Wings/Buy"])
        {
            game.Player.Click(part);
            game.Run(0.5f);
        }
        Assert.Equal((2, true), game.Do(static () => (Objects.All<PackOfferPanelUI>().Count(), Objects.Named("OfferGroup/Sheet/Offer/Nest") is not null)));
    }

    [Theory]
    [InlineData("Offer/Wings/Card/Buy", 0.3f), InlineData("List/Wings/Buy", 1f), InlineData("List/Wings/Buy", 1.4f)]
    public void Who_clicks_on_does_not_buy_the_offer_that_comes_into_the_same_place(string buy, float pace)
    {
        OpenGroup();
        game.Player.Click("OfferGroup/Sheet/" + buy);
        for (int i = 0; i < 8; i++)
        {
            game.Run(pace);
            game.Player.Tap(game.Do(static () => Input.Pointer));
        }
        Assert.Equal(980, game.Do(static () => SupplyContainer.Instance.Gems.Amount));

        game.Player.Click("OfferGroup/Sheet/List/Kite/Buy");
        Assert.Equal(940, game.Do(static () => SupplyContainer.Instance.Gems.Amount));
    }

    [Theory]
    [InlineData("Offer/Wings/Card/Buy"), InlineData("List/Wings/Buy")]
    public void Who_looks_at_the_next_offer_before_he_clicks_again_buys_it(string buy)
    {
        OpenGroup();
        game.Player.Click("OfferGroup/Sheet/" + buy);
        foreach (int left in (int[])[968, 928])
        {
            game.Run(2);
            game.Player.Tap(game.Do(static () => Input.Pointer));
            Assert.Equal(left, game.Do(static () => SupplyContainer.Instance.Gems.Amount));
        }
    }

    void OpenGroup()
    {
        game.Do(static () =>
        {
            SupplyContainer.Instance.Gems.Amount = 1000;
            Groups.StartOfferGroups();
            Groups.ShowOfferGroup(0, specialOffer: false);
        });
        game.Run(1);
    }

    /// <summary>By itself it opens for those who know the game. Its button leads to the shop.</summary>
    [Theory]
    [InlineData(3, 1, false)]
    [InlineData(3, 2, true)]
    [InlineData(8, 0, true)]
    public void The_starter_pack_comes_up_once_for_those_who_come_back_when_nobody_speaks(int rank, int group, bool opens)
    {
        game.Do(() =>
        {
            OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(rank);
            OversightModel.Instance.StoryQuestController.SetCurrentQuestGroupIndex(group);
        });
        StorySteps.TakeRankCards(game);
        BeginAgain();
        for (int tries = 0; tries < 4; tries++)
        {
            Assert.False(OpensWithin(4, isAlmostThere: true));
            game.Do(() => DialogueManager.Instance!.StopConversationInstant()); // who has not been heard speaks first
        }
        game.Do(static () => OversightModel.Instance.StoryQuestController.drawNavPath!.StopDisplayNavPath());
        Assert.Equal(opens, OpensWithin(12, isAlmostThere: false));
        if (!opens) return;

        game.Run(1);
        game.Player.Click("Starter/Card/Close");
        game.Run(3);
        game.Player.Click("Common/Offers/Pack/PackButton/Button");
        game.Run(1.5f);
        Assert.Equal((ViewNames.MenuShop, true), game.Do(() => (MainSceneUIManager.Instance!.CurrentViewName,
            Objects.Named("Goods/Shelf/View/Row/PackPlace/Starter") is not null)));

        game.Do(static () => TransDDOL.Instance!.LoadMainScene()); // as on the way to another room
        game.Run(1);
        game.RunUntilHome();
        Assert.False(OpensWithin(12, isAlmostThere: false));

        bool OpensWithin(float seconds, bool isAlmostThere) => game.Player.RunUntil(() =>
        {
            if (isAlmostThere && Game.LocalRider is { } rider) OversightModel.Instance.StoryQuestController.drawNavPath!.DrawPath(rider.Object);
            return MainSceneUIManager.Instance!.CurrentPopup is OfferUI;
        }, seconds);
    }

    [Fact]
    public void Nobody_is_offered_anything_right_after_a_fight()
    {
        game.Do(static () => OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(8));
        StorySteps.TakeRankCards(game);
        BeginAgain();
        for (int talks = 0; talks < 3; talks++)
        {
            game.Do(static () => Game.LocalRider!.CurrentBattleEntity.SetInCombat(true));
            game.Run(1);
            game.Do(static () => Game.LocalRider!.CurrentBattleEntity.SetInCombat(false));
            game.Run(3);
            game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        }
        game.Do(static () => OversightModel.Instance.StoryQuestController.drawNavPath!.StopDisplayNavPath());
        Assert.Equal((false, true), (OpensWithin(65), OpensWithin(20)));

        bool OpensWithin(float seconds) => game.Player.RunUntil(static () => MainSceneUIManager.Instance!.CurrentPopup is OfferUI, seconds);
    }

    [Fact]
    public void What_a_journey_or_a_film_closed_opens_again_and_leaves_nothing_behind()
    {
        game.Do(static () => Groups.StartOfferGroups());
        for (int visits = 0; visits < 2; visits++)
        {
            game.Do(static () => Groups.ShowOfferGroup(0, specialOffer: false));
            Assert.True(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup is OfferGroupPopup));
            CloseAll();
        }
        game.Do(static () => Packs.packOfferController.ShowOffer(Packs.starterOffer));
        CloseAll();
        Assert.Null(game.Do(static () => Packs.packOfferController.screenWidget.GetBelow<PackOfferUI>(alsoInactive: true)));

        void CloseAll()
        {
            game.Run(1);
            game.Do(static () => MainSceneUIManager.Instance!.ClearAllPopups());
            game.Run(3);
        }
    }

    [Fact]
    public void Who_buys_all_of_a_group_and_leaves_at_once_finds_no_empty_page()
    {
        game.Do(() =>
        {
            Groups.StartOfferGroups();
            foreach (var offer in Groups.offerGroups[0].offers) Preferences.Plain.SetBool(offer.UNIQUE_OFFER_NAME_TERM + "HasBeenPurchased", true);
        });
        BeginAgain();
        Assert.Equal(OfferGroup.OfferGroupState.Finished, game.Do(() => Groups.offerGroups[0].GetOfferGroupState()));
    }

    [Fact]
    public void A_group_of_offers_lasts_its_days_and_ends_for_good()
    {
        OfferGroup Group() => game.Do(() => Groups.offerGroups[0]);
        SceneObject? WhatIsClickedThere() =>
            game.Do(static () => Pointer.At(Interface.Main!.ToScreen(Interface.Main.Object.Position + new Vector3(Interface.Size.X / 2 - 48, 20, 0))));
        game.Do(() => Groups.StartOfferGroups());
        clock.Time = noon.AddDays(6);
        BeginAgain();
        Assert.Equal(OfferGroup.OfferGroupState.Active, game.Do(() => Group().GetOfferGroupState()));
        game.Do(() => Groups.StartOfferGroups());
        Assert.Single(game.Do(() => Groups.currentShowingOffers));
        game.Run(1);
        Assert.NotNull(WhatIsClickedThere());

        game.Do(() => Groups.ShowOfferGroup(0, specialOffer: false));
        clock.Time = noon.AddDays(7).AddSeconds(1);
        game.Run(1);
        Assert.Equal((null, "This offer is over"), game.Do(() => (MainSceneUIManager.Instance!.CurrentPopup, game.Told)));
        Assert.Equal((OfferGroup.OfferGroupState.Finished, 0), game.Do(() => (Group().GetOfferGroupState(), Groups.currentShowingOffers.Count)));
        Assert.Null(game.Do(() => Objects.First<OfferButtonUI>()));
        game.Run(1);
        Assert.Null(WhatIsClickedThere()); // but the world
        Assert.False(game.Do(() => // he says yes to its price only now
        {
            SupplyContainer.Instance.Gems.Amount = 1000;
            Group().offers[0].Purchase();
            return Group().offers[0].HasBeenPurchased;
        }));
    }

    [Fact]
    public void What_went_on_sale_while_the_clock_was_ahead_ends_like_all_others()
    {
        clock.Time = noon.AddYears(1);
        game.Do(() =>
        {
            Packs.starterOffer.TryActivateOffer();
            Groups.StartOfferGroups();
        });
        clock.Time = noon;
        BeginAgain();
        Assert.Equal((true, true), Lasts());

        clock.Time = noon.AddDays(7).AddSeconds(1);
        game.Run(2);
        Assert.Equal((false, false), Lasts());

        (bool, bool) Lasts() => game.Do(() => (Packs.starterOffer.Active, Groups.offerGroups[0].GetOfferGroupState() == OfferGroup.OfferGroupState.Active));
    }
}
