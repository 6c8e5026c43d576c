using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public sealed class DinoTradeTests : IDisposable
{
    const string paper = "ShopPage/Place/Middle/Goods/Dinos/Paper/";

    readonly GameHost game = GameHost.InBase();

    public void Dispose() => game.Dispose();

    static CharacterData Raptor => Keeping.Kind(DinosaurIDs.VelociraptorA);
    static int Raptors => HabitatManager.Instance.GetNumberOfInhabitantsMatchingSpecies(Raptor);
    static SupplyContainer Purse => SupplyContainer.Instance;

    void OpenShop(string page = "Dinos")
    {
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.MenuShop));
        game.Run(1);
        game.Player.Click("ShopPage/Place/Middle/Tabs/" + page);
        game.Run(0.5f);
    }

    /// <summary>Exactly the price is enough; a gem less, and nothing happens.</summary>
    [Theory]
    [InlineData(5, 1, 0), InlineData(4, 0, 4)]
    public void Gems_buy_a_dinosaur_with_its_saddle(int gems, int bought, int left)
    {
        OpenShop();
        game.Do(() => Purse.Gems.Amount = gems);
        game.Player.Click(paper + "Pay/Gems");
        game.Do(() =>
        {
            var saddle = CraftingData.Instance!.CraftingResourcesAndCraftables.GetCorrectSaddle(Species.Velociraptor)!;
            Assert.Equal((left, bought, bought, bought > 0), (Purse.Gems.Amount, Raptors, saddle.Amount, Raptor.Unlocked));
        });
    }

    [Fact]
    public void One_that_has_hatched_wears_a_saddle_and_others_can_be_made()
    {
        game.Do(() =>
        {
            var king = Keeping.Kind(DinosaurIDs.Trex);
            var recipe = CraftingData.Instance!.Recipes.GetItemRecipe(CraftingResourcesAndCraftableKeys.TREX_SADDLE)!;
            Assert.False(recipe.Unlocked);
            Assert.True(DinoPurchaseHandler.UnlockAndAddDino(king, 2).dinoBlueprint!.IsSaddled);
            Assert.Equal((true, true, 0), (recipe.Unlocked, king.Unlocked,
                CraftingData.Instance.CraftingResourcesAndCraftables.GetAmount(CraftingResourcesAndCraftableKeys.TREX_SADDLE)));
        });
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Nobody_is_asked_about_one_that_has_run_away(bool isForSale)
    {
        var caught = game.Do(() => Keeping.Catch(DinosaurIDs.VelociraptorA));
        game.Do(() =>
        {
            if (isForSale) SellQuestion.Ask(caught, "Sell {DINO}?", "");
            else PenManager.Instance!.penUIManager!.MoveDinoManager!.Ask(caught);
        });
        game.Run(1);
        Assert.True(game.Do(() => MainSceneUIManager.Instance!.CurrentPopup is SystemDialogPopup));

        game.Do(() => PenManager.Instance!.RemoveCharacterInPen(caught, destroyDino: true));
        game.Run(1);
        Assert.True(game.Do(() => MainSceneUIManager.Instance!.CurrentPopup is null));
    }

    [Fact]
    public void The_one_at_home_wears_the_saddle_that_he_puts_on_it_on_its_page()
    {
        var atHome = game.Do(static () =>
        {
            CraftingData.Instance!.CraftingResourcesAndCraftables.GetCorrectSaddle(Species.Velociraptor)!.Amount = 1;
            var raptor = HabitatManager.Instance.AddDino(Raptor, 1);
            DinoIndexViewParent.instance!.ShowDinoInIndexView((PlayerDino)raptor.dinoBlueprint!);
            return raptor;
        });
        game.Run(2);
        Assert.False(atHome.saddle!.ActiveSelf);
        game.Do(static () => Objects.First<DinoIndexRideButton>()!.RideMounted());
        Assert.True(atHome.saddle.ActiveSelf);
    }

    [Fact]
    public void Silver_buys_young_ones_of_a_known_kind()
    {
        OpenShop();
        game.Do(() => HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.B));
        game.Player.Click(paper + "Pay/Silver");
        Assert.Equal((0, 1000), game.Do(() => (Raptors, Purse.Gold.Amount)));

        game.Do(() => HabitatManager.Instance.AddDino(Raptor, 1));
        game.Player.Click(paper + "Pay/Silver");
        Assert.Equal((2, 200), game.Do(() => (Raptors, Purse.Gold.Amount)));
    }

    [Fact]
    public void Missing_silver_can_be_paid_with_gems_once()
    {
        var seller = game.Do(() => Objects.First<DinoPurchaseHandler>()!);
        game.Do(() =>
        {
            HabitatManager.Instance.AddDino(Raptor, 1);
            Purse.Gold.Amount = 700;
            Assert.False(seller.AttemptPlebianPurchase(Raptor, 1));
        });
        game.Run(1);
        game.Do(() =>
        {
            var pay = Objects.First<NeedMoreCurrencyPopup>()!.spendButton;
            pay.Clicks.Run();
            pay.Clicks.Run();
            Assert.Equal((2, 0, 19), (Raptors, Purse.Gold.Amount, Purse.Gems.Amount));
        });
    }

    /// <summary>All nine places are taken by habitats of another class.</summary>
    [Fact]
    public void Nobody_pays_for_a_dinosaur_that_has_no_home()
    {
        game.Do(() =>
        {
            for (int i = 0; i < 9; i++) HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A);
            Raptor.Unlocked = true;
            var seller = Objects.First<DinoPurchaseHandler>()!;
            Assert.False(seller.AttemptPremiumPurchase(Raptor, 1));
            Assert.StartsWith("It needs a home of this kind: ", game.Told);
            Assert.False(seller.AttemptPlebianPurchase(Raptor, 1));

            var starter = Objects.First<OfferStartController>()!.starterOffer;
            starter.TryActivateOffer();
            starter.Purchase();
            Assert.Equal((0, 20, 1000, false), (Raptors, Purse.Gems.Amount, Purse.Gold.Amount, starter.HasBeenPurchased));
        });
    }

    [Fact]
    public void A_dinosaur_is_paid_for_once()
    {
        game.Do(() => HabitatManager.Instance.AddDino(Raptor, 1));
        game.Run(0.5f);
        game.Do(() =>
        {
            var dino = HabitatManager.Instance.builtHabitatsInScene[0].Dinos[0];
            Assert.Equal((true, false), (DinoSellHandler.Instance!.SellDino(dino), DinoSellHandler.Instance.SellDino(dino)));
            Assert.Equal((0, 1160), (Raptors, Purse.Gold.Amount));
        });
        game.Run(2.5f);
        Assert.Equal("1,160", game.Do(() => ResourceCollectionEmitter.allActiveSupplyUI.Single().totalLabel.text));
    }

    [Fact]
    public void Who_has_sold_his_last_one_has_nothing_to_evolve_and_reads_so_at_its_habitat()
    {
        var button = game.Do(() => Objects.First<ButtonShowEvolutionPopup>()!.button);
        game.Do(() => HabitatManager.Instance.AddDino(Raptor, 1));
        Assert.Null(button.shown);

        game.Do(() => DinoSellHandler.Instance!.SellDino(HabitatManager.Instance.builtHabitatsInScene[0].Dinos[0]));
        Assert.Equal(ButtonState.Disabled, button.shown);
        game.Do(() => button.Click());
        Assert.StartsWith("You don't have a dinosaur", game.Told);
        Assert.Equal("0/2", game.Do(static () => Objects.First<HabitatEntranceManager>()!.headingLabel.text));
    }

    /// <summary>Later nobody keeps him from it, but he reads what he does, and a fight leads to a new one.</summary>
    [Fact]
    public void A_beginner_keeps_the_dinosaur_that_he_rides_and_others_hear_that_they_have_no_other()
    {
        var only = game.Do(() =>
        {
            var only = HabitatManager.Instance.AddDino(Raptor, 1);
            ((PlayerDino)only.dinoBlueprint!).SetIsSaddled(true);
            return only;
        });
        game.Run(0.5f);
        Assert.Null(game.Do(() => SellQuestion.Ask(only, "Sell {DINO}?", "Sell {DINO} for {AMOUNT} Silver?")));
        game.Do(() =>
        {
            OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(TutorialManager.TUTORIAL_COMPLETE_LEVEL);
            Assert.EndsWith("You have no other dinosaur!", SellQuestion.Ask(only, "Sell {DINO}?", "Sell {DINO} for {AMOUNT} Silver?")!.bodyLabel!.text);
            HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A);
            Keeping.Give("TriceratopsA");
            Assert.Equal("", SellQuestion.Warning(only));
        });
    }

    /// <summary>He could ride no other one, and would come to his next fight on foot.</summary>
    [Fact]
    public void A_beginner_keeps_the_only_one_that_has_a_saddle()
    {
        StorySteps.GoTo(game, "Drive off raptors");
        var (mount, other) = game.Do(static () =>
        {
            Keeping.Give("TriceratopsA").SetIsSaddled(true);
            return (HabitatManager.Instance.GetAllInhabitants()[0], Keeping.Give("TriceratopsA"));
        });
        game.Run(0.5f);
        Assert.Equal((false, true), (IsForSale(mount), IsForSale(other)));
        game.Do(() => other.SetIsSaddled(true));
        Assert.True(IsForSale(mount));

        bool IsForSale(PlayerDino dino) => game.Do(() => DinoSellHandler.Instance!.CanSell(HabitatManager.Instance.GetDinoFromHabitat(dino.FacilityEntityID)!));
    }

    /// <summary>Whatever else he could ride.</summary>
    [Theory]
    [InlineData("Ride to the lake", "TriceratopsA", "You still need it for your first tasks")]
    [InlineData("Ride to the lake", "VelociraptorA", null)]
    [InlineData("Feed a Triceratops to level 7", "TriceratopsA", "You still need it for your task")]
    [InlineData("Ride to the long necks", "TriceratopsA", null)]
    public void The_last_one_that_a_task_needs_is_not_for_sale(string task, string kind, string? why)
    {
        StorySteps.GoTo(game, task);
        var dino = game.Do(() =>
        {
            foreach (string other in (string[])["AnkylosaurusA", "StegosaurusA"]) Keeping.Give(other).SetIsSaddled(true);
            return HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/" + kind)!, 1);
        });
        game.Run(0.5f);
        game.Do(Tell.Nothing);
        bool isForSale = game.Do(() => DinoSellHandler.Instance!.CanSell(dino));
        Assert.Equal((why is null, why ?? ""), (isForSale, game.Told));
    }

    [Theory, InlineData(8, true), InlineData(9, false)]
    public void A_habitat_is_sold_only_if_the_pen_has_room_for_who_lives_there(int waiting, bool isSold)
    {
        game.Do(() =>
        {
            for (int i = 0; i < 2; i++) Keeping.Give("TriceratopsA");
            for (int i = 0; i < waiting; i++) Keeping.Catch(DinosaurIDs.VelociraptorA);
            HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.C);
        });
        game.Run(0.5f);
        game.Do(() =>
        {
            var home = HabitatManager.Instance.builtHabitatsInScene.Find(static home => home.Dinos.Count == 2)!;
            for (int clicks = 0; clicks < 2; clicks++) DinoSellHandler.Instance!.SellHabitat(home);
            Assert.Equal((isSold, isSold ? 0 : 2), (!HabitatManager.Instance.builtHabitats.Contains(home.habitatData), HabitatManager.Instance.InhabitantCount));
            Assert.Equal(isSold ? ButtonState.Disabled : null, Objects.First<ButtonShowEvolutionPopup>()!.button.shown);
        });
    }

    [Fact]
    public void He_reads_which_one_he_sells_and_no_key_sells_it_by_mistake()
    {
        game.Do(static () =>
        {
            OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(TutorialManager.TUTORIAL_COMPLETE_LEVEL);
            HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A);
            Keeping.Give("TriceratopsA");
        });
        game.Run(0.5f);
        var question = game.Do(static () =>
        {
            var dino = HabitatManager.Instance.builtHabitatsInScene[0].Dinos[0];
            dino.dinoBlueprint!.LevelableImplementation.LevelUp(6);
            return SellQuestion.Ask(dino, "Sell {DINO}?", "Sell {DINO} for {AMOUNT} Silver?")!;
        });
        game.Run(1);
        game.Player.Press(Key.Enter);
        game.Run(1);
        Assert.Equal(("LVL 7", 1), game.Do(() => (question.Object.Get<SellDialogContentUI>()!.levelLabel.text, HabitatManager.Instance.InhabitantCount)));

        game.Player.Click("SellDino/Sheet/Answers/AcceptButton");
        game.Run(1);
        Assert.Equal(0, game.Do(static () => HabitatManager.Instance.InhabitantCount));
    }

    [Fact]
    public void The_shop_opens_with_eggs_and_keeps_one_page_open()
    {
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.MenuShop));
        game.Run(1);
        Assert.IsType<EggStore>(game.Do(() => Store.currentOpen));

        OpenShop("Silver");
        Assert.Equal((true, false), game.Do(() => (Objects.Named("Goods/Amounts") is not null, Objects.Named("Goods/Shelf") is not null)));
    }

    /// <summary>Of an older one, or one of a kind that he has never had, he lacks silver whatever he has.</summary>
    [Theory, InlineData(2, 1500), InlineData(1, 800)]
    public void Gems_help_out_where_silver_does_not_do(int evolution, int silver)
    {
        game.Do(() =>
        {
            Purse.Gold.Amount = silver;
            HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.B);
            Raptor.Unlocked = evolution > 1;
            Assert.False(Objects.First<DinoPurchaseHandler>()!.AttemptPlebianPurchase(Raptor, evolution));
        });
        game.Run(1);
        game.Do(() => Objects.First<NeedMoreCurrencyPopup>()!.spendButton.Click());
        Assert.Equal((1, 0, 19, evolution), game.Do(() => (Raptors, Purse.Gold.Amount, Purse.Gems.Amount,
            HabitatManager.Instance.GetInhabitantsMatchingSpecies(Raptor)[0].CurrentEvolutionLevel)));
    }
}
