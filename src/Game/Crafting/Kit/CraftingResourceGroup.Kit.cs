namespace PexloGames;

public partial class CraftingResourceGroup
{
    public IReadOnlyList<CraftingResource> CraftingResources => craftingResources;

    public IReadOnlyList<CraftingResourceData> ResourceTypes => [.. Present.Select(static resource => resource.Data).Distinct()];

    public int Id => id;

    /// <summary>The horizontal distance from the middle to the outermost resource.</summary>
    public float Radius => Present.Select(OffsetOf).Select(static way => (way with { Y = 0 }).Length()).DefaultIfEmpty().Max();
}
