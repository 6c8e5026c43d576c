namespace PexloGames;

/// <summary>Spawns widgets over things of the world, and hides them all while a menu or a popup lies over it.</summary>
[Unfinished("it only spawns")]
public sealed class UIOverlayDisplayer : Component
{
    public float defaultOffset = 2.4f;

    public bool showingOverlays { get; private set; } = true;

    public UIFollowTarget SpawnUIOverlayForTransform(SceneObject target, Template uiPrefab, SceneObject? parent, float yOffset)
    {
        var overlay = Interface.AddChild(parent ?? Object, uiPrefab);
        var follower = overlay.Get<UIFollowDistance>() ?? overlay.Add<UIFollowDistance>();
        (follower.target, follower.yOffset) = (target, yOffset > 0 ? yOffset : defaultOffset);
        return follower;
    }

    public void ShowUIOverlays() => showingOverlays = true;
    public void HideUIOverlays() => showingOverlays = false;
    public void DestroyUIOverlay(UIFollowTarget follower) => Objects.Destroy(follower.Object);
}
