namespace PexloGames;

/// <summary>Spawns widgets over things of the world, and hides them all while a menu or a popup lies over it.</summary>
public sealed class UIOverlayDisplayer : Component
{
    public float defaultOffset = 2.4f;

    readonly List<UIFollowTarget> uiOverlays = [];
    FollowTargetGenerator? followTargetGenerator;

    public bool showingOverlays { get; private set; } = true;

    /// <summary>With an offset of 0 it stands at the usual height.</summary>
    public UIFollowTarget SpawnUIOverlayForTransform(SceneObject target, Template uiPrefab, SceneObject? parent, float yOffset)
    {
        followTargetGenerator = followTargetGenerator.Alive() ?? Object.Get<FollowTargetGenerator>()!;
        var follower = followTargetGenerator.SpawnUIPrefabForTransform(target, uiPrefab, parent, yOffset);
        if (follower.yOffset <= 0) follower.yOffset = defaultOffset;
        uiOverlays.Add(follower);
        follower.Object.ActiveSelf = showingOverlays;
        return follower;
    }

    /// <summary>One of them, for a reason of its own. While all are hidden it waits with them.</summary>
    public static void Switch(SceneObject overlay, bool on)
    {
        overlay.Get<UIFollowTarget>()?.IsWanted = on;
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

    /// <summary>Those without a height get the usual one.</summary>
    public void AdaptTextToCamera()
    {
        foreach (var follower in Living)
            if (follower.yOffset <= 0) follower.yOffset = defaultOffset;
    }

    public void SwitchToGameCamera(Camera camera) => AdaptTextToCamera();

    protected override void OnStarted()
    {
        foreach (var view in (ReadOnlySpan<ViewNames>)[ViewNames.Main, ViewNames.Follow])
            Object.Get<MainSceneUIManager>()?.GetView(view)?.OnViewShown += AdaptTextToCamera;
    }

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
        foreach (var follower in Living.ToArray()) follower.Object.ActiveSelf = areShown && follower.IsWanted;
    }
}
