namespace PexloGames;

/// <summary>
/// Sells dinosaurs. Gems buy any kind at any age, together with a saddle and the recipes it needs. Silver buys only young ones of
/// kinds that the player has owned before.
/// </summary>
public sealed class DinoPurchaseHandler : Component
{
    public Supply gemSupply = null!, silverSupply = null!;

    /// <summary>Raised with the kind's ID and the evolution when gems have bought a dinosaur.</summary>
    public Signal<int, int> DinoGemUnlocked { get; } = new();
    public Signal<DinoPurchaseArgs> OnDinoPurchase { get; } = new();

    /// <summary>Raised for every dinosaur that was sold, also when gems have paid for missing silver.</summary>
    public Signal<DinoBlueprint> DinoMovedIn { get; } = new();

    /// <summary>Marks the kind as known and unlocks the recipes for its habitat and its saddle.</summary>
    public static void UnlockDinosaur(CharacterData dinoData)
    {
        dinoData.Unlocked = true;
        if (CraftingData.Instance is not { } crafting) return;

        crafting.Recipes.GetHabitatRecipe(dinoData.GetHabitatForChar())?.UnlockIncludingPrereqs();
        if (SaddleFor(dinoData) is { } saddle) crafting.Recipes.GetItemRecipe(saddle.Craftable)?.UnlockIncludingPrereqs();
        crafting.Recipes.UpdateRecipeUnlockStates();
    }

    /// <summary>Gives the player a saddled dinosaur without payment. Used for hatched eggs.</summary>
    public static Dino UnlockAndAddDino(CharacterData selectedDino, int evolutionLevel)
    {
        UnlockDinosaur(selectedDino);
        var dino = HabitatManager.Instance.AddDino(selectedDino, evolutionLevel);
        (dino.dinoBlueprint as PlayerDino)?.SetIsSaddled(true);
        dino.ToggleSaddle();
        return dino;
    }

    /// <summary>Like <see cref="UnlockDinosaur(CharacterData)"/>, but also gives the player a saddle.</summary>
    public void UnlockDinosaur(CharacterData dinoData, int evolutionLevel)
    {
        if (SaddleFor(dinoData) is { } saddle) CraftingData.Instance!.CraftingResourcesAndCraftables.AddAmount(saddle.Craftable, 1);
        UnlockDinosaur(dinoData);
        DinoGemUnlocked.Raise(dinoData.ID, evolutionLevel);
        Tell.Player(Terms.Say("InfoLabel_HorseUnlocked", ("HORSENAME", Terms.Say(dinoData.Name))));
    }

    public int GetDinoGemCost(CharacterData dinoData, int evolutionLevel) => dinoData.GemCostForEvolution[evolutionLevel - 1];
    public int GetDinoSilverCost(CharacterData dinoData, int evolutionLevel) => evolutionLevel * dinoData.BaseSilverCost;

    public bool AttemptPremiumPurchase(CharacterData dinoData, int evolutionLevel)
    {
        int cost = GetDinoGemCost(dinoData, evolutionLevel);
        if (!CanGemPurchaseDino(dinoData, cost)) return false;

        SoundManager.Instance?.PlaySpendGems();
        Buy(gemSupply, cost, dinoData, evolutionLevel, () => UnlockDinosaur(dinoData, evolutionLevel));
        return true;
    }

    public bool AttemptPlebianPurchase(CharacterData dinoData, int evolutionLevel)
    {
        int cost = GetDinoSilverCost(dinoData, evolutionLevel);
        if (!CanPlebianPurchaseDino(dinoData, cost, evolutionLevel)) return false;

        SoundManager.Instance?.PlaySpendGold();
        Buy(silverSupply, cost, dinoData, evolutionLevel, () => Welcome(dinoData));
        return true;
    }

    /// <summary>Checks gems and room. If something is missing, a message tells the player what.</summary>
    public bool CanGemPurchaseDino(CharacterData data, int gemCost)
    {
        if (gemSupply.Amount < gemCost) return Refuse("Not enough gems!");
        return HabitatManager.Instance.RoomFor(data) >= Room.ToMake || RefuseHomeless(data);
    }

    /// <summary>
    /// Checks room, silver and age. If something is missing, a message tells the player what, and a dialog offers a larger habitat or
    /// silver for gems.
    /// </summary>
    public bool CanPlebianPurchaseDino(CharacterData dinoData, int cost, int evolutionLevel)
    {
        var room = HabitatManager.Instance.RoomFor(dinoData);
        if (room < Room.ToMake) return RefuseHomeless(dinoData);
        if (room < Room.InHabitat)
        {
            HabitatManager.Instance.OfferRoom(dinoData.GetHabitatForChar());
            return Refuse("No habitats slots available!"); // over the recipe, which would hide it
        }
        if (dinoData.Unlocked && silverSupply.Amount >= cost) return evolutionLevel == 1 || Refuse("Silver only buys young ones");

        Refuse("Not enough silver!");
        OversightModel.Instance.ShowNeedMoreCurrencyDialog(MoveIn, null, silverSupply, cost, "DialogueBody_NeedMoreGold", showCurrencyParents: true);
        return false;

        void MoveIn()
        {
            var dino = HabitatManager.Instance.AddDino(dinoData, evolutionLevel);
            Welcome(dinoData);
            DinoMovedIn.Raise(dino.dinoBlueprint!);
        }
    }

    void Buy(Supply supply, int cost, CharacterData dinoData, int evolutionLevel, Action whatComesWithIt) => Till.Pay(supply, cost, () =>
    {
        whatComesWithIt();
        var dino = HabitatManager.Instance.AddDino(dinoData, evolutionLevel);
        dino.ToggleSaddle();
        OnDinoPurchase.Raise(new(supply, cost, dino.dinoBlueprint!));
        DinoMovedIn.Raise(dino.dinoBlueprint!);
    });

    static void Welcome(CharacterData kind) => Tell.Player(Terms.Say("{DINO} has moved in at your base", ("DINO", Terms.Say(kind.Name))));

    static CraftableItem? SaddleFor(CharacterData dinoData) => CraftingData.Instance?.CraftingResourcesAndCraftables.GetCorrectSaddle(dinoData.species);

    static bool RefuseHomeless(CharacterData kind) => Refuse(HabitatManager.Instance.WayToRoom(kind.GetHabitatForChar()));

    static bool Refuse(string why)
    {
        OversightModel.Instance.ShowInfo(why);
        return false;
    }
}
