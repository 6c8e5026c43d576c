namespace PexloGames;

/// <summary>Changes its object just before the walkable ground is worked out, and takes that back just after.</summary>
public abstract class AbstractNavMeshBakePrepable : Component, IBakeStep
{
    public abstract void PrepareForBake();
    public abstract void PostBake();

    public void SetMeshRenderer(bool value)
    {
        Object.Get<MeshRenderer>()?.Enabled = value;
    }
}
