namespace PexloGames;

/// <summary>Creates names that follow objects in the world.</summary>
public sealed partial class FollowTextGenerator : Component
{
    public SceneObject followTextParent = null!;
    public Template followUILabelPrefab = null!;
    public float yOffset = 1;
}
