namespace PexloGames;

/// <summary>An offer that can contain supplies, a habitat, dinosaurs and companions.</summary>
public sealed class PackOffer : Offer
{
    const int highestHabitatLevel = (int)HabitatLevel.Ultimate + 1;

    public SupplyRewardContainer? supplyRewardContainer;
    public bool giveHabitat;
    public HabitatClass habitatClass;

    /// <summary>The level of the habitat, from 1.</summary>
    public int habitatLevel = 1;
    public bool giveDino;
    public List<CharacterDataAndEvoLevel> characterDataAndEvoLevelList = [];
    public Template[] Companions = [];

    /// <summary>The look of the pack, and of the button that opens it.</summary>
    public Template packUIPrefab = null!, packUIButtonPrefab = null!;

    public Template PackUIPrefab => packUIPrefab;
    public Template PackUIButtonPrefab => packUIButtonPrefab;

    public IReadOnlyList<CharacterDataAndEvoLevel> Dinos => giveDino ? characterDataAndEvoLevelList : [];

    /// <summary>A dinosaur goes home at once, so the player has to hear how he gets to it.</summary>
    protected override string Farewell =>
        Dinos is [var first, ..] ? Terms.Say("It's all yours. Ride your {DINO} from the dino index", ("DINO", first.charData.Name)) : base.Farewell;

    bool HasOnlyCompanions => Companions.Length > 0 && !giveHabitat && !giveDino && supplyRewardContainer.Alive() is null;

    public override void AllocateOfferItems()
    {
        supplyRewardContainer.Alive()?.AllocateAmountsToSupply();
        if (giveHabitat) GiveHabitat(habitatClass, habitatLevel);
        foreach (var dino in Dinos) HabitatManager.Instance.AddDino(dino.charData, dino.evoLevel);
        foreach (var companion in Companions) companion.Get<Companion>()!.Unlock();
        UnlockIfMedicine();
    }

    /// <summary>The player needs room for every dinosaur and a free place for the habitat, and cannot buy a companion twice.</summary>
    protected override string? WhyNot()
    {
        if (HasOnlyCompanions && Companions.All(companion => companion.Get<Companion>()!.Unlocked)) return "You already have this";

        var home = HabitatManager.Instance;
        if (giveHabitat && !home.CanBuildHabitat()) return "There's no room left for a habitat";
        return home.CanHouse(Dinos.Select(static dino => dino.charData), giveHabitat ? habitatClass : null) ? null : "There is no available habitat";
    }

    static void GiveHabitat(HabitatClass habitatClass, int level)
    {
        var home = HabitatManager.Instance;
        int place = home.GetFreeHabitatID();
        home.BuildHabitatInstantly(habitatClass);
        for (int grown = 1; grown < Math.Clamp(level, 1, highestHabitatLevel); grown++) home.GetHabitatData(place)?.FinishHabitatUpgrade();
    }

    /// <summary>A medicine in the pack also unlocks its recipe.</summary>
    void UnlockIfMedicine()
    {
        if (CraftingData.Instance is not { } crafting) return;

        foreach (var reward in supplyRewardContainer.Alive()?.SupplyAndAmountList ?? [])
            if (reward.supply is CraftableItem item && crafting.CraftingResourcesAndCraftables.medicines.Contains(item))
                crafting.Recipes.GetItemRecipe(item.Craftable)?.UnlockIncludingPrereqs();
    }
}
