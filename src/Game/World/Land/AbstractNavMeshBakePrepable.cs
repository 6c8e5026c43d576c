namespace PexloGames;

/// <summary>Changes its object while the navigation mesh is calculated.</summary>
public abstract class AbstractNavMeshBakePrepable : Component, IBakeStep
{
    public abstract void PrepareForBake();
    public abstract void PostBake();

    public void SetMeshRenderer(bool value) => Object.Get<MeshRenderer>()?.Enabled = value;
}
