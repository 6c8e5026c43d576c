namespace PexloGames;

/// <summary>A part of a dinosaur's model that changes with its evolution.</summary>
public sealed class EvolveGeoGroup : Component
{
    [FromCode] public SkinnedRenderer[] subMeshes = [];

    protected override void OnEnabled() => subMeshes = [.. Object.GetAllBelow<SkinnedRenderer>(alsoInactive: true)];
}
