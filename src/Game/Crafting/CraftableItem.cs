namespace PexloGames;

/// <summary>A resource that is gathered, or something made of some.</summary>
public class CraftableItem : Supply
{
    public CraftingResourcesAndCraftableKeys craftable;
    public bool isRawResource;

    public CraftingResourcesAndCraftableKeys Craftable => craftable;
    public bool IsRawResource => isRawResource;
}

public sealed class CraftableItemDictionary : SerializableDictionary<CraftableItem, int>;

public sealed class SpeciesToCraftableItemDictionary : SerializableDictionary<Species, CraftableItem>;
