namespace PexloGames;

/// <summary>The items and resources that the player has. Every change is saved.</summary>
public sealed partial class CraftableContainer : DataAsset
{
    const string AMOUNT_SUFFIX = "Amount";

    public CraftableItem[] CraftingItems = [];

    /// <summary>Given once to a new player.</summary>
    public CraftableItemDictionary startingResources = [];
    public SpeciesToCraftableItemDictionary speciesSaddles = [];

    /// <summary>Simplest first.</summary>
    public CraftableItem[] medicines = [], tamingItems = [];

    readonly Dictionary<CraftingResourcesAndCraftableKeys, CraftableItem> craftableDictionary = [];

    /// <summary>Raised when the player gets something for the first time.</summary>
    public Signal OnNewResourceEarned { get; } = new();

    static PreferenceStore Store => Preferences.Protected;

    /// <summary>Loads all amounts and removes the items' listeners.</summary>
    public void Initialise()
    {
        FillDictionary();
        foreach (var (key, item) in craftableDictionary)
        {
            item.Initialize(Supply.Stored(Store.GetInt(KeyOf(key))));
            Hear(item.SupplyAmountChanged, OnSupplyAmountChanged);
        }
        foreach (var (item, amount) in startingResources)
            if (!HasFound(item.Craftable)) AddAmount(item.Craftable, amount);
    }

    public CraftableItem? GetItem(CraftingResourcesAndCraftableKeys item) => craftableDictionary.GetValueOrDefault(item);
    public CraftableItem? GetCorrectSaddle(Species species) => speciesSaddles.GetValueOrDefault(species);

    /// <summary>-1 for an unknown item.</summary>
    public int GetAmount(CraftingResourcesAndCraftableKeys item) => GetItem(item)?.Amount ?? -1;

    /// <summary>True if the player has, or has ever had, this item.</summary>
    public bool HasFound(CraftingResourcesAndCraftableKeys item) => GetItem(item) is not null && Store.Has(KeyOf(item));

    public bool AddAmount(CraftingResourcesAndCraftableKeys item, int value)
    {
        if (GetItem(item) is not { } found) return false;

        bool isNew = !HasFound(item);
        found.AddSupply(value, true);
        if (isNew && HasFound(item)) OnNewResourceEarned.Raise();
        return true;
    }

    /// <summary>Takes the whole amount, or nothing if there is less.</summary>
    public bool TakeAmount(CraftingResourcesAndCraftableKeys item, int value) => GetItem(item)?.UseSupply(value) == true;

    public bool HasIngredientsNeeded(SupplyRequirementsDictionary? ingredients) => Till.Missing(ingredients).Count == 0;

    void FillDictionary()
    {
        craftableDictionary.Clear();
        foreach (var item in CraftingItems)
            if (!craftableDictionary.TryAdd(item.Craftable, item))
                Debug.LogError($"{item.AssetName} cannot be added because {craftableDictionary[item.Craftable].AssetName} is also of the type {item.Craftable}");
    }

    static void OnSupplyAmountChanged(object? sender, SupplyEventArgs change) => Store.SetInt(KeyOf(((CraftableItem)sender!).Craftable), change.Amount);

    static string KeyOf(CraftingResourcesAndCraftableKeys item) => item + AMOUNT_SUFFIX;
}
