/*
 * Adds a key and a raw-resource flag to Supply; CraftableContainer files the item under this key
 * and builds the name of its saved amount from it.
 */
namespace PexloGames;

/// <summary>A resource, or an item that is crafted.</summary>
public class CraftableItem : Supply
{
    public CraftingResourcesAndCraftableKeys craftable;
    public bool isRawResource;

    public CraftingResourcesAndCraftableKeys Craftable => craftable;
    public bool IsRawResource => isRawResource;
}

public sealed class CraftableItemDictionary : SerializableDictionary<CraftableItem, int>;

public sealed class SpeciesToCraftableItemDictionary : SerializableDictionary<Species, CraftableItem>;
