namespace PexloGames.Tests;

public class SupplyTests
{
    [Fact]
    public void The_purse_is_saved_from_its_first_change_on()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var purse = SupplyContainer.Instance;
            Assert.Equal((1000, 20, 50), (purse.Gold.Amount, purse.Gems.Amount, purse.Meat.Amount));
            Assert.False(Keeping.Store.Has("GoldSupply"));

            purse.Gold.UseSupply(300);
            Assert.Equal(700, Keeping.Store.GetInt("GoldSupply"));
        });

        game.Do(() => Scenes.Load("Keeping"));
        game.Frames(1);
        Assert.Equal(700, game.Do(() => SupplyContainer.Instance.Gold.Amount));
    }

    [Theory]
    [InlineData("feed"), InlineData("evolve"), InlineData("buy"), InlineData("craft"), InlineData("sell"), InlineData("study")]
    public void What_fails_halfway_is_neither_paid_nor_gained(string trade)
    {
        using var game = GameHost.InBase();
        string before = game.Do(() =>
        {
            Keeping.Give("TriceratopsA"); // his tasks need one
            var dino = Keeping.Give("TriceratopsA");
            dino.LevelUp(9);
            SupplyContainer.Instance.Meat.AddSupply(500, updateLabels: true);
            CraftingData.Instance!.CraftingResourcesAndCraftables.AddAmount(CraftingResourcesAndCraftableKeys.HERB, 50);
            return Belongings();
        });
        game.Do(() => Assert.Throws<InvalidOperationException>(() => Fail(trade)));
        Assert.True(game.Player.RunUntil(static () => Scenes.Active.Name == "Init", 10));
        game.Run(1);
        Assert.Contains("Nothing was paid", (string)game.Player.Get("LoadingScreen/SaveNotice/Sheet/Message.Label.text")!);
        game.Player.Click("LoadingScreen/SaveNotice/Sheet/Answers/Accept");
        game.RunUntilHome();
        Assert.Equal(before, game.Do(Belongings));
    }

    static void Fail(string trade)
    {
        var dino = HabitatManager.Instance.GetAllInhabitants()[^1];
        var seller = Objects.First<DinoPurchaseHandler>()!;
        dino.OnEvolutionChanged.Add(static _ => Break());
        dino.experienceBasedLeveller.OnXPChanged.Add(static _ => Break());
        seller.OnDinoPurchase.Add(static _ => Break());
        HabitatManager.OnDinoRemoved.Add(static (_, _) => Break());
        switch (trade)
        {
            case "feed": Till.Pay(SupplyContainer.Instance.Meat, 50, () => dino.experienceBasedLeveller.AddXP(50)); break;
            case "evolve": dino.TryToEvolve(); break;
            case "buy": seller.AttemptPremiumPurchase(Keeping.Kind(CharacterDataList.DinosaurIDs.VelociraptorA), 1); break;
            case "craft": Objects.First<CraftingController>()!.Craft(CraftingData.Instance!.Recipes.GetItemRecipe(CraftingResourcesAndCraftableKeys.BASIC_MEDKIT)!, Break); break;
            case "study":
                var research = CraftingData.Instance!.Research;
                research.StartResearch(research.ResearchRecipes[0].ResearchID);
                research.OnResearchCompleted.Add(static _ => Break());
                research.CurrentResearchTimeDelays[1].SkipTimeDelay();
                break;
            case "sell": DinoSellHandler.Instance!.SellDino(HabitatManager.Instance.GetDinoFromHabitat(dino.FacilityEntityID)!); break;
        }
    }

    static void Break() => throw new InvalidOperationException();

    static string Belongings() => string.Join(", ",
    [
        $"{SupplyContainer.Instance.Gold.Amount} {SupplyContainer.Instance.Gems.Amount} {SupplyContainer.Instance.Meat.Amount}",
        .. CraftingData.Instance!.CraftingResourcesAndCraftables.CraftingItems.Select(static item => $"{item.AssetName} {item.Amount}"),
        .. CraftingData.Instance.Research.ResearchCompletionStates.Select(static research => $"{research}"),
        .. HabitatManager.Instance.GetAllInhabitants().Select(static dino =>
            $"{dino.characterData.AssetName} {dino.CurrentEvolutionLevel} {dino.EvolutionPercent}% {dino.experienceBasedLeveller.XP}XP {dino.IsSaddled}"),
    ]);

    [Theory]
    [InlineData(0, true, 50)]
    [InlineData(-1, false, 50)]
    [InlineData(50, true, 0)]
    [InlineData(51, false, 50)]
    public void Nobody_spends_more_than_there_is(int amount, bool isSpent, int left)
    {
        using var game = new GameHost("Empty", new Dictionary<string, string> { ["scenes/Empty"] = "{}" });
        var supply = new Supply { Amount = 50 };
        int timesTold = 0;
        supply.SupplyAmountChanged.Add((_, _) => timesTold++);

        Assert.Equal((isSpent, left), (game.Do(() => supply.UseSupply(amount)), supply.Amount));
        Assert.Equal(left == 50 ? 0 : 1, timesTold);
    }

    [Fact]
    public void Nobody_has_too_much_to_count()
    {
        var supply = new Supply { Amount = 1000 };
        supply.AddSupply(int.MaxValue, updateLabels: true);
        Assert.Equal((int.MaxValue, int.MaxValue), (supply.Amount, Supply.Stored(unchecked(int.MaxValue + 1000))));
    }

    [Theory]
    [InlineData(80, 100)]
    [InlineData(120, 120)]
    public void A_limit_takes_nothing_away(int before, int after)
    {
        var supply = new Supply { Amount = before };
        supply.AddSupplyWithMaxLimit(50, 100);
        Assert.Equal(after, supply.Amount);
    }
}
