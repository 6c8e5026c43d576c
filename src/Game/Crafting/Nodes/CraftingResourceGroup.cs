namespace PexloGames;

/// <summary>Resources that stand close together. Only some are visible. When one is used up, another one appears after a while.</summary>
[ContentRecord]
public sealed partial class CraftingResourceGroup
{
    public int id;
    public List<CraftingResource> craftingResources = [];

    readonly List<CraftingResource> inactiveCraftingResources = [];

    public Vector3 Center => Present.Aggregate(Vector3.Zero, static (sum, resource) => sum + resource.Object.Position) / Math.Max(craftingResources.Count, 1);

    /// <summary>The size of a box around the middle that contains all resources.</summary>
    public Vector3 Size => Present.Aggregate(Vector3.Zero, (size, resource) =>
        Vector3.Max(size, 2 * Vector3.Abs(OffsetOf(resource)) + resource.Object.CalculateLocalRendererBoundsWithChildren().Size));

    List<CraftingResource> Present
    {
        get
        {
            craftingResources.RemoveAll(static resource => !resource.IsAlive);
            return craftingResources;
        }
    }

    public void SpawnResources(float maxActiveResourcesFactor)
    {
        DisableAllResources();
        int count = (int)MathF.Round(craftingResources.Count * Math.Min(maxActiveResourcesFactor, 1));
        for (int i = 0; i < count; i++) inactiveCraftingResources.RandomExtract().Object.ActiveSelf = true;
    }

    public void DisableAllResources()
    {
        inactiveCraftingResources.Clear();
        inactiveCraftingResources.AddRange(craftingResources);
        foreach (var resource in craftingResources) resource.Object.ActiveSelf = false;
    }

    /// <summary>Waits and then shows one of the hidden resources, which may be the same one.</summary>
    public IEnumerator<Wait> RespawnRoutine(CraftingResource craftingResource)
    {
        inactiveCraftingResources.Add(craftingResource);
        var next = inactiveCraftingResources.RandomExtract();
        yield return Wait.Seconds(Chance.Range(next.Data.MinRespawnDelay, next.Data.MaxRespawnDelay));
        yield return Wait.Until(() => !next.IsAlive || !IsSomebodyAt(next.Object));
        if (next.IsAlive) next.Object.ActiveSelf = true;
    }

    /// <summary>True if a rock would grow around somebody who stands there.</summary>
    static bool IsSomebodyAt(SceneObject place)
    {
        const float room = 1.5f;

        if (Game.LocalRider is { } player && Vector3.Distance(player.Object.Position, place.Position) < room) return true;
        for (int i = 0; i < BattleEntity.All.Count; i++)
            if (BattleEntity.All[i].Object is { IsActive: true } body && Footprint.Of(body).ReachFrom(place.Position) < room) return true;
        return false;
    }

    Vector3 OffsetOf(CraftingResource resource) => resource.Object.Position - Center;
}
