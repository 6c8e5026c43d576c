namespace PexloGames;

/// <summary>A pack: goods, and perhaps a habitat, dinosaurs and companions.</summary>
public sealed class PackOffer : Offer
{
    const int highestHabitatLevel = (int)HabitatLevel.Ultimate + 1;

    public SupplyRewardContainer? supplyRewardContainer;
    public bool giveHabitat;
    public HabitatClass habitatClass;

    /// <summary>From 1 on.</summary>
    public int habitatLevel = 1;
    public bool giveDino;
    public List<CharacterDataAndEvoLevel> characterDataAndEvoLevelList = [];
    public Template[] Companions = [];

    /// <summary>What it looks like, and the button that leads to it.</summary>
    public Template packUIPrefab = null!, packUIButtonPrefab = null!;

    public Template PackUIPrefab => packUIPrefab;
    public Template PackUIButtonPrefab => packUIButtonPrefab;

    public IReadOnlyList<CharacterDataAndEvoLevel> Dinos => giveDino ? characterDataAndEvoLevelList : [];

    bool HasOnlyCompanions => Companions.Length > 0 && !giveHabitat && !giveDino && supplyRewardContainer.Alive() is null;

    public override void AllocateOfferItems()
    {
        supplyRewardContainer.Alive()?.AllocateAmountsToSupply();
        if (giveHabitat) GiveHabitat(habitatClass, habitatLevel);
        foreach (var dino in Dinos) HabitatManager.Instance.AddDino(dino.charData, dino.evoLevel);
        foreach (var companion in Companions) companion.Get<Companion>()!.Unlock();
        UnlockIfMedicine();
    }

    /// <summary>Every dinosaur needs a home, and a habitat a place to stand. Nobody pays twice for a companion.</summary>
    protected override string? WhyNot()
    {
        if (HasOnlyCompanions && Companions.All(companion => companion.Get<Companion>()!.Unlocked)) return "You have this already";

        var home = HabitatManager.Instance;
        if (giveHabitat && !home.CanBuildHabitat()) return "There is no place left for a habitat";
        return home.CanHouse(Dinos.Select(static dino => dino.charData), giveHabitat ? habitatClass : null) ? null : "There is no available habitat";
    }

    static void GiveHabitat(HabitatClass habitatClass, int level)
    {
        var home = HabitatManager.Instance;
        int place = home.GetFreeHabitatID();
        home.BuildHabitatInstantly(habitatClass);
        for (int grown = 1; grown < Math.Clamp(level, 1, highestHabitatLevel); grown++) home.GetHabitatData(place)?.FinishHabitatUpgrade();
    }

    /// <summary>Whoever was given a medicine can make more of it.</summary>
    void UnlockIfMedicine()
    {
        if (CraftingData.Instance is not { } crafting) return;

        foreach (var reward in supplyRewardContainer.Alive()?.SupplyAndAmountList ?? [])
            if (reward.supply is CraftableItem item && crafting.CraftingResourcesAndCraftables.medicines.Contains(item)) crafting.Recipes.GetItemRecipe(item.Craftable)?.UnlockIncludingPrereqs();
    }
}
