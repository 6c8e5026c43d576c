using static PexloGames.CraftingResourcesAndCraftableKeys;

namespace PexloGames.Tests;

/// <summary>Whatever the player buys or sells: purse and goods agree, however often he presses, and whenever the game ends.</summary>
public sealed class DealTests : IDisposable
{
    const string shop = "ShopPage/Place/Middle/", crafting = "CraftingPage/Place/Middle/", index = "DinoIndexPage/Place/Middle/Paper/",
        spend = "NeedMoreCurrency/Sheet/Answers/Spend", yes = "Confirm/Sheet/Answers/AcceptButton";

    static readonly DateTime noon = new(2030, 1, 1, 12, 0, 0);

    /// <summary>What is prepared, what is pressed, and what the player then has more or less of.</summary>
    static readonly Dictionary<string, (Action<DealTests> Prepare, string Press, string Changes)> deals = new()
    {
        ["a dinosaur"] = (test => test.OpenShop("Dinos"), shop + "Goods/Dinos/Paper/Pay/Gems",
            "Gems -5, VELOCIRAPTOR_SADDLE +1, dinosaurs +1, habitats +1, research +1"),
        ["silver"] = (test => test.OpenShop("Silver"), shop + "Goods/Amounts/Row/A handful of silver_3/Buy", "Silver +240, Gems -2"),
        ["a hoard of silver"] = (test => test.Ask(() => test.OpenShop("Silver", gems: 25), shop + "Goods/Amounts/Row/A dragon's hoard_0/Buy"), yes, "Silver +3750, Gems -25"),
        ["an egg"] = (test => test.Ask(() => test.OpenShop("Eggs"), shop + "Goods/Shelf/View/Row/Dominus egg_ShopPanel/Buy"), yes, "Gems -120, dinosaurs +1, habitats +1"),
        ["a pack"] = (test => test.OpenShop("Packs"), "Catcher/Card/Buy", "Gems -6, BASIC_TAMER +12, IMPROVED_TAMER +6, ADVANCED_TAMER +2"),
        ["medicine"] = (test => test.OpenRecipe("Medicines", "Basic Medkit", herbs: 20), crafting + "Paper/Recipe/Make", "HERB -4, BASIC_MEDKIT +1"),
        ["medicine of which something is missing"] = (test => test.Ask(() => test.OpenRecipe("Medicines", "Basic Medkit", herbs: 3),
            crafting + "Paper/Recipe/Make"), spend, "Gems -1, HERB -3, BASIC_MEDKIT +1"),
        ["health"] = (test => test.OpenHurt(), index + "Window/Healing/Chosen", "BASIC_MEDKIT -1, hurt -1"),
        ["a level"] = (test => test.Ask(() => test.OpenIndex(food: 19), index + "Feed"), spend, "Gems -8, Food -19, levels +1"),
        ["an attempt to evolve"] = (test => test.OpenEvolution(food: 150), "DinoInfo/Sheet/Evolution/Next/Evolve", "Food -100, progress +1"),
        ["an evolution"] = (test => test.Ask(() => test.OpenEvolution(food: 10), "DinoInfo/Sheet/Evolution/Next/Evolve"), spend, "Gems -17, Food -10, evolutions +1"),
        ["a dinosaur of his own"] = (test => test.Ask(() => test.OpenIndex(food: 0), index + "Actions/Sell"), "SellDino/Sheet/Answers/AcceptButton",
            "Silver +200, dinosaurs -1, levels -5, evolutions -1"),
        ["the end of building"] = (test => test.Build(), "Time/Skip", "Gems -3, habitats +1"),
        ["the end of research"] = (test => test.StudyHerbs(), crafting + "Paper/Recipe/Research/Skip", "Gems -1, research +1"),
    };

    readonly TemporaryFolder saves = new();
    GameHost game;

    public DealTests()
    {
        game = Start();
        game.Do(() => Keeping.Give("TriceratopsA").LevelUp(4)); // as the story would have it
    }

    public static TheoryData<string, bool> All => new(deals.Keys.SelectMany(static deal => (IEnumerable<(string, bool)>)[(deal, false), (deal, true)]));

    static CraftableContainer Bag => CraftingData.Instance!.CraftingResourcesAndCraftables;

    public void Dispose()
    {
        game.Dispose();
        saves.Dispose();
    }

    /// <summary>Pressed twice within a fifth of a second, or once, and the game ends with that frame.</summary>
    [Theory, MemberData(nameof(All))]
    public void Purse_and_goods_agree(string deal, bool isPressedTwice)
    {
        var (prepare, press, changes) = deals[deal];
        prepare(this);
        var before = game.Do(Belongings);
        game.Player.Click(press);
        if (isPressedTwice)
        {
            game.Player.Tap(game.Do(() => Input.Pointer));
            game.Run(1);
        }

        game.Dispose();
        game = Start();
        var after = game.Do(Belongings);
        if (deal == "an egg") after["research"] = before["research"]; // as many saddles as what hatches may wear
        Assert.Equal(changes, string.Join(", ", after.Where(thing => thing.Value != before[thing.Key])
            .Select(thing => $"{thing.Key} {thing.Value - before[thing.Key]:+#;-#}")));
    }

    [Fact]
    public void A_habitat_is_sold_once_however_often_he_agrees()
    {
        var (habitat, seller) = game.Do(() => (HabitatManager.Instance.builtHabitatsInScene[0], DinoSellHandler.Instance!));
        int value = game.Do(habitat.GetHabitatValue);
        game.Do(() => seller.SellHabitat(habitat));
        game.Run(1);
        game.Do(() => seller.SellHabitat(habitat));
        Assert.Equal(1000 + value, game.Do(() => SupplyContainer.Instance.Gold.Amount));
    }

    GameHost Start() => GameHost.InBase(saves: saves, prepare: () =>
    {
        TimeProvider.Instance = new SetClock(noon);
        if (Preferences.Protected.Has("GemSupply")) return;

        Preferences.Protected.SetInt("PlayerLevel", 5);
        Preferences.Protected.SetInt("GemSupply", 200);
    });

    static Dictionary<string, int> Belongings()
    {
        var purse = SupplyContainer.Instance;
        var homes = HabitatManager.Instance;
        var dinos = homes.GetAllInhabitants();
        Dictionary<string, int> all = new() { ["Silver"] = purse.Gold.Amount, ["Gems"] = purse.Gems.Amount, ["Food"] = purse.Meat.Amount };
        foreach (var item in Bag.CraftingItems) all[item.Craftable.ToString()] = item.Amount;
        all["dinosaurs"] = dinos.Count;
        all["levels"] = dinos.FirstOrDefault()?.Level ?? 0;
        all["evolutions"] = dinos.FirstOrDefault()?.CurrentEvolutionLevel ?? 0;
        all["progress"] = dinos.Count(static dino => dino.EvolutionPercent > 0);
        all["hurt"] = dinos.Count(static dino => dino.HealthAsPercent < 0.5f);
        all["habitats"] = homes.builtHabitats.Count;
        all["research"] = CraftingData.Instance!.Research.ResearchCompletionStates.Values.Count(static isDone => isDone);
        return all;
    }

    void Open(ViewNames view)
    {
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(view));
        game.Run(1.5f);
    }

    void Click(string part, float seconds = 1)
    {
        game.Player.Click(part);
        game.Run(seconds);
    }

    void Ask(Action open, string press)
    {
        open();
        Click(press);
    }

    void OpenShop(string tab, int gems = 200)
    {
        game.Do(() => SupplyContainer.Instance.Gems.UseSupply(SupplyContainer.Instance.Gems.Amount - gems));
        Open(ViewNames.MenuShop);
        Click(shop + "Tabs/" + tab);
    }

    void OpenRecipe(string tab, string recipe, int herbs)
    {
        game.Do(() => Bag.GetItem(HERB)!.AddSupply(herbs - Bag.GetAmount(HERB), true));
        Open(ViewNames.Crafting);
        Click(crafting + "Lists/Tabs/" + tab);
        Click(game.Do(() => Objects.All<RecipePanel>().First(panel => panel.Object.Name == recipe).Object.Path));
    }

    void StudyHerbs()
    {
        OpenRecipe("Medicines", "Herbal Medicine", herbs: 20);
        Click(crafting + "Paper/Recipe/Make");
    }

    void OpenIndex(int food)
    {
        game.Do(() =>
        {
            var meat = SupplyContainer.Instance.Meat;
            meat.UseSupply(meat.Amount);
            meat.AddSupply(food, true);
        });
        Open(ViewNames.DinoIndex);
    }

    void OpenHurt()
    {
        game.Do(() =>
        {
            Bag.AddAmount(BASIC_MEDKIT, 2);
            HabitatManager.Instance.GetAllInhabitants()[0].CurrentHealth = 1;
        });
        Open(ViewNames.DinoIndex);
    }

    void OpenEvolution(int food)
    {
        game.Do(() =>
        {
            var dino = HabitatManager.Instance.GetAllInhabitants()[0];
            while (dino.Level < 10) dino.experienceBasedLeveller.IncreaseLevel();
        });
        OpenIndex(food);
        Click(index + "Evolve");
    }

    void Build()
    {
        game.Do(() =>
        {
            foreach (var item in new[] { HERB, IRON }) Bag.AddAmount(item, 10);
            Objects.First<CraftingController>()!.Craft(CraftingData.Instance!.Recipes.GetHabitatRecipe(HabitatClass.A)!, null);
        });
        game.Run(2);
    }
}
