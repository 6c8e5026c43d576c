namespace PexloGames;

/// <summary>A mesh that walkers neither stand on nor go around.</summary>
public sealed class ToggleMeshPrepable : AbstractNavMeshBakePrepable
{
    public override void PrepareForBake() => SetMeshRenderer(false);
    public override void PostBake() => SetMeshRenderer(true);
}
