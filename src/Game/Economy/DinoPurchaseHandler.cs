namespace PexloGames;

/// <summary>
/// Sells dinosaurs to the player: for gems of any age, with a saddle and all he has to know to keep it; for silver young ones, of kinds
/// that he has had before.
/// </summary>
public sealed class DinoPurchaseHandler : Component
{
    public Supply gemSupply = null!, silverSupply = null!;

    /// <summary>Gems have bought a kind (its ID), at that evolution.</summary>
    public event Action<int, int>? DinoGemUnlocked;
    public event Action<DinoPurchaseArgs>? OnDinoPurchase;

    /// <summary>The player may now make what this dinosaur needs: its habitat and its saddle.</summary>
    public static void UnlockDinosaur(CharacterData dinoData)
    {
        dinoData.Unlocked = true;
        if (CraftingData.Instance is not { } crafting) return;

        crafting.Recipes.GetHabitatRecipe(dinoData.GetHabitatForChar())?.UnlockIncludingPrereqs();
        if (SaddleFor(dinoData) is { } saddle) crafting.Recipes.GetItemRecipe(saddle.Craftable)?.UnlockIncludingPrereqs();
        crafting.Recipes.UpdateRecipeUnlockStates();
    }

    /// <summary>Gives the player a saddled one for nothing: it has hatched.</summary>
    public static Dino UnlockAndAddDino(CharacterData selectedDino, int evolutionLevel)
    {
        UnlockDinosaur(selectedDino);
        var dino = HabitatManager.Instance.AddDino(selectedDino, evolutionLevel);
        (dino.dinoBlueprint as PlayerDino)?.SetIsSaddled(true);
        dino.ToggleSaddle();
        return dino;
    }

    /// <summary>The same, with a saddle to take along.</summary>
    public void UnlockDinosaur(CharacterData dinoData, int evolutionLevel)
    {
        if (SaddleFor(dinoData) is { } saddle) CraftingData.Instance!.CraftingResourcesAndCraftables.AddAmount(saddle.Craftable, 1);
        UnlockDinosaur(dinoData);
        DinoGemUnlocked?.Invoke(dinoData.ID, evolutionLevel);
        UIFramework.Instance?.ShowInfo("HORSENAME", Terms.Say(dinoData.Name), "InfoLabel_HorseUnlocked");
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

    /// <summary>Tells the player what stands against it.</summary>
    public bool CanGemPurchaseDino(CharacterData data, int gemCost)
    {
        if (gemSupply.Amount < gemCost) return Refuse("Not enough gems!");
        return HabitatManager.Instance.RoomFor(data) >= Room.ToMake || Refuse("There is no available habitat");
    }

    /// <summary>Says why not, and leads to what helps: a larger habitat, or the missing silver for gems.</summary>
    public bool CanPlebianPurchaseDino(CharacterData dinoData, int cost, int evolutionLevel)
    {
        if (HabitatManager.Instance.RoomFor(dinoData) < Room.InHabitat)
        {
            Refuse("No habitats slots available!");
            HabitatManager.Instance.OfferRoom(dinoData.GetHabitatForChar());
            return false;
        }
        if (dinoData.Unlocked && silverSupply.Amount >= cost) return evolutionLevel == 1 || Refuse("Silver buys only young ones");

        Refuse("Not enough silver!");
        OversightModel.Instance.ShowNeedMoreCurrencyDialog(MoveIn, null, silverSupply, cost, "DialogueBody_NeedMoreGold", showCurrencyParents: true);
        return false;

        void MoveIn()
        {
            HabitatManager.Instance.AddDino(dinoData, evolutionLevel);
            Welcome(dinoData);
        }
    }

    void Buy(Supply supply, int cost, CharacterData dinoData, int evolutionLevel, Action whatComesWithIt) => Till.Pay(supply, cost, () =>
    {
        whatComesWithIt();
        var dino = HabitatManager.Instance.AddDino(dinoData, evolutionLevel);
        dino.ToggleSaddle();
        OnDinoPurchase?.Invoke(new(supply, cost, dino.dinoBlueprint!));
    });

    static void Welcome(CharacterData kind) => UIFramework.Instance?.ShowNews(Terms.Say("{DINO} has moved in at your base", ("DINO", Terms.Say(kind.Name))));

    static CraftableItem? SaddleFor(CharacterData dinoData) => CraftingData.Instance?.CraftingResourcesAndCraftables.GetCorrectSaddle(dinoData.species);

    static bool Refuse(string why)
    {
        OversightModel.Instance.ShowInfo(why);
        return false;
    }
}
