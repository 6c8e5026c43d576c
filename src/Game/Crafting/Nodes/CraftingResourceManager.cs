namespace PexloGames;

/// <summary>Lets a part of an area's resources show, and others when those are used up. Only where stories are played there are any.</summary>
public sealed class CraftingResourceManager : Component
{
    /// <summary>The share of each group that shows.</summary>
    public float maxActiveResourcesFactor = 0.66f;
    public List<CraftingResourceGroup> craftingResourceGroups = [];

    public IReadOnlyList<CraftingResourceGroup> CraftingResourceGroups => craftingResourceGroups;

    public void SpawnResources()
    {
        foreach (var group in craftingResourceGroups) group.SpawnResources(maxActiveResourcesFactor);
    }

    public void DisableResources()
    {
        foreach (var group in craftingResourceGroups) group.DisableAllResources();
    }

    protected override void OnCreated()
    {
        SpawnResources();
        if (!NetworkRoomInfo.IsStoryRoom) DisableResources();
        foreach (var group in craftingResourceGroups)
            foreach (var resource in group.craftingResources)
                resource.OnResourceConsumed += () => Start(group.RespawnRoutine(resource));
    }
}
