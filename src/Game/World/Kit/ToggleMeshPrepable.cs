namespace PexloGames;

/// <summary>Keeps a mesh out of the navigation mesh, so that characters neither stand on it nor walk around it.</summary>
public sealed class ToggleMeshPrepable : AbstractNavMeshBakePrepable
{
    public override void PrepareForBake() => SetMeshRenderer(false);
    public override void PostBake() => SetMeshRenderer(true);
}
