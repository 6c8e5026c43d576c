namespace PexloGames;

/// <summary>The places for habitats in the base, and the place where a defeated player wakes up.</summary>
public sealed partial class HabitatNodesParent : Component
{
    /// <summary>The order is that of the habitats' numbers.</summary>
    public BuildableHabitatNode[] buildableHabitatNodes = [];
    public SceneObject? respawnPoint;

    public SceneObject? RespawnPoint => respawnPoint.Alive() ?? Objects.FirstWithTag("Respawn");

    protected override void OnStarted()
    {
        Start(Register());

        IEnumerator<Wait> Register()
        {
            while (HabitatManager.Instance is null) yield return Wait.NextFrame;
            HabitatManager.Instance.InitializeBuildableHabitats(this, buildableHabitatNodes);
        }
    }

    protected override void OnDestroyed() => HabitatManager.Instance?.ClearBuildableHabitats();
}
