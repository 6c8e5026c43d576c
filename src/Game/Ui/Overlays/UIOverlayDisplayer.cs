/*
 * Keeps a list of the widgets it spawns over world objects, and one flag that says whether they
 * may be seen. Spawning applies the flag to the new widget, and Show changes it and applies it to
 * all living ones. A widget's own IsWanted is kept apart from the flag, so one that was switched
 * off stays off when the others return.
 */
namespace PexloGames;

/// <summary>Creates widgets over objects in the world, and hides all of them under pages and popups.</summary>
public sealed partial class UIOverlayDisplayer : Component
{
    public float defaultOffset = 2.4f;

    readonly List<UIFollowTarget> uiOverlays = [];
    FollowTargetGenerator? followTargetGenerator;

    public bool showingOverlays { get; private set; } = true;

    public Signal Hidden { get; } = new();

    /// <summary>An offset of 0 stands for the default height.</summary>
    public UIFollowTarget SpawnUIOverlayForTransform(SceneObject target, Template uiPrefab, SceneObject? parent, float yOffset)
    {
        followTargetGenerator = followTargetGenerator.Alive() ?? Object.Get<FollowTargetGenerator>()!;
        var follower = followTargetGenerator.SpawnUIPrefabForTransform(target, uiPrefab, parent, yOffset);
        // An offset of 0 or below, such as the 0 that UIOverlay passes, becomes 2.4 here.
        if (follower.yOffset <= 0) follower.yOffset = defaultOffset;
        uiOverlays.Add(follower);
        follower.Object.ActiveSelf = showingOverlays;
        return follower;
    }

    /// <summary>Shows or hides a single widget. While all are hidden, it stays hidden.</summary>
    public static void Switch(SceneObject overlay, bool on)
    {
        overlay.Get<UIFollowTarget>()?.IsWanted = on;
        // Without a displayer nothing counts as hidden, so the widget follows the wish alone.
        overlay.ActiveSelf = on && MainSceneUIManager.Instance?.uiOverlayDisplayer is not { showingOverlays: false };
    }

    public void ShowUIOverlays() => Show(true);
    public void HideUIOverlays() => Show(false);

    public void DestroyUIOverlay(UIFollowTarget? follower)
    {
        if (follower is null) return;

        Objects.Destroy(follower.Object);
        uiOverlays.Remove(follower);
    }

    /// <summary>Gives the default height to widgets without one.</summary>
    public void AdaptTextToCamera()
    {
        foreach (var follower in Living)
            if (follower.yOffset <= 0) follower.yOffset = defaultOffset;
    }

    protected override void OnStarted()
    {
        foreach (var view in (ReadOnlySpan<ViewNames>)[ViewNames.Main, ViewNames.Follow])
            Hear(Object.Get<MainSceneUIManager>()?.GetView(view)?.OnViewShown, AdaptTextToCamera);
    }

    /// <summary>
    /// Widgets can destroy themselves with their target, so reading this first drops the dead ones
    /// from the list itself.
    /// </summary>
    List<UIFollowTarget> Living
    {
        get
        {
            uiOverlays.RemoveAll(static follower => !follower.IsAlive);
            return uiOverlays;
        }
    }

    void Show(bool areShown)
    {
        showingOverlays = areShown;
        // Loops over a copy, because a change to the list during the loop would throw.
        foreach (var follower in Living.ToArray()) follower.Object.ActiveSelf = areShown && follower.IsWanted;
        if (!areShown) Hidden.Raise();
    }
}
