namespace PexloGames;

/// <summary>A hidden mesh to walk on: it shows only while the walkable ground is worked out, and what would be in the way then does not.</summary>
public sealed class NavMeshBridge : AbstractNavMeshBakePrepable
{
    public SceneObject[] objectsToDisable = [];

    public override void PrepareForBake()
    {
        SetMeshRenderer(true);
        SwitchObjects(false);
    }

    public override void PostBake()
    {
        SetMeshRenderer(false);
        SwitchObjects(true);
    }

    public void SwitchObjects(bool value)
    {
        foreach (var thing in objectsToDisable) thing.ActiveSelf = value;
    }
}
