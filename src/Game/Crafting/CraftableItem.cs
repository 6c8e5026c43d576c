namespace PexloGames;

/// <summary>A resource or something that was made of some.</summary>
[Unfinished("its amount is not saved")]
public class CraftableItem : Supply
{
    public CraftingResourcesAndCraftableKeys craftable;

    public CraftingResourcesAndCraftableKeys Craftable => craftable;
}
