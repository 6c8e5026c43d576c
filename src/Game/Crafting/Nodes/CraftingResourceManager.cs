namespace PexloGames;

/// <summary>Shows a part of an area's resources and replaces those that are used up. Matches have no resources.</summary>
public sealed partial class CraftingResourceManager : Component
{
    /// <summary>The share of each group that is visible.</summary>
    public float maxActiveResourcesFactor = 0.66f;
    public List<CraftingResourceGroup> craftingResourceGroups = [];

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
                Hear(resource.OnResourceConsumed, () => Start(group.RespawnRoutine(resource)));
    }
}
