namespace PexloGames;

/// <summary>Lets some of an area's resources show, and others once those are used up.</summary>
[Unfinished("all of them show")]
public sealed class CraftingResourceManager : Component
{
    public List<CraftingResourceGroup> craftingResourceGroups = [];
    public IReadOnlyList<CraftingResourceGroup> CraftingResourceGroups => craftingResourceGroups;
}
