namespace PexloGames;

/// <summary>
/// An invisible mesh that characters can walk on. It is visible only while the navigation mesh is calculated, and objects that would
/// block it are hidden then.
/// </summary>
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
