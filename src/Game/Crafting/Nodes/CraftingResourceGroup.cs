namespace PexloGames;

/// <summary>Resources that stand close together.</summary>
[ContentRecord]
public sealed class CraftingResourceGroup
{
    public int id;
    public List<CraftingResource> craftingResources = [];

    public int Id => id;
    public IReadOnlyList<CraftingResource> CraftingResources => craftingResources;
}
