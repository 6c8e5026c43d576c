namespace PexloGames;

/// <summary>Marks the current target with a sign above it and a ring around it.</summary>
public sealed class TargetOverlayAssigner : Component
{
    /// <summary>The height of the arrow over targets without a name.</summary>
    const float usualHeight = 0.1f;

    public Template targetOverlayPrefab = null!;
    public UIOverlayDisplayer uIOverlayDisplayer = null!;
    public TargetIndicator? indicator;

    UIFollowTarget? currentTargerOverlay;

    /// <summary>Who is hurt or waits for something has a sign of his own there.</summary>
    public static bool GetsMark(SceneObject target) => target.Get<InjuredDino>() is null && target.Get<ItemDropOff>() is null;

    public void Initialize(Rider rider) => Hear(rider.OnTargetChanged, SetOverlayToTarget);

    /// <summary>Who drinks stands where the water is marked, and the sign would lie on his dinosaur.</summary>
    protected override void Tick()
    {
        if (currentTargerOverlay.Alive() is { } sign) UIOverlayDisplayer.Switch(sign.Object, Game.LocalDinoBattleEntity?.SurvivalPlayer is not { IsDrinking: true });
    }

    void SetOverlayToTarget(SceneObject? target)
    {
        uIOverlayDisplayer.DestroyUIOverlay(currentTargerOverlay.Alive());
        currentTargerOverlay = null;
        if (target?.Get<ITargetData>() is { } size) indicator.Alive()?.SetParticleRadius(size.Radius);
        indicator.Alive()?.SetTarget(target);
        if (target is null || !GetsMark(target)) return;

        currentTargerOverlay = uIOverlayDisplayer.SpawnUIOverlayForTransform(target, targetOverlayPrefab, null, 0);
        currentTargerOverlay.yOffset = usualHeight;
        if (target.Get<BattleEntity>() is { } fighter) currentTargerOverlay.HeightNow = () => fighter.SignHeight;
    }
}
