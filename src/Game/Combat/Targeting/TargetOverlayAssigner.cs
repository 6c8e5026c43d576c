namespace PexloGames;

/// <summary>Marks the current target with a sign above it and a ring around it.</summary>
public sealed class TargetOverlayAssigner : Component
{
    /// <summary>The height of the arrow over targets without a name.</summary>
    const float usualHeight = 0.1f;

    public Template targetOverlayPrefab = null!;
    public UIOverlayDisplayer uIOverlayDisplayer = null!;
    public TargetIndicator? indicator;

    Rider? rider;
    UIFollowTarget? currentTargerOverlay;

    public void Initialize(Rider rider)
    {
        this.rider = rider;
        rider.OnTargetChanged += SetOverlayToTarget;
    }

    protected override void OnDestroyed() => rider.Alive()?.OnTargetChanged -= SetOverlayToTarget;

    void SetOverlayToTarget(SceneObject? target)
    {
        uIOverlayDisplayer.DestroyUIOverlay(currentTargerOverlay.Alive());
        currentTargerOverlay = null;
        if (target?.Get<ITargetData>() is { } size) indicator.Alive()?.SetParticleRadius(size.Radius);
        indicator.Alive()?.SetTarget(target);
        if (target is null || target.Get<InjuredDino>() is not null || target.Get<ItemDropOff>() is not null) return; // those have a sign of their own there

        currentTargerOverlay = uIOverlayDisplayer.SpawnUIOverlayForTransform(target, targetOverlayPrefab, null, 0);
        currentTargerOverlay.yOffset = target.Get<UIFollowTargetPostionAdjuster>()?.offsetVector.Y ?? target.Get<BattleEntity>()?.overlayYOffset ?? usualHeight;
    }
}
