namespace PexloGames;

/// <summary>What the player has gathered and made.</summary>
[Unfinished("it is empty")]
public sealed class CraftableContainer : DataAsset
{
    public CraftableItem? GetItem(CraftingResourcesAndCraftableKeys key) => null;
    public CraftableItem? GetCorrectSaddle(Species species) => null;
    public bool TakeAmount(CraftingResourcesAndCraftableKeys item, int value) => false;
}
