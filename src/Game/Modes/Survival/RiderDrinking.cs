namespace PexloGames;

/// <summary>Lets the player's dinosaur walk to the water and drink until it moves or is attacked.</summary>
public sealed class RiderDrinking(Rider rider)
{
    const float snoutOverWater = 1.8f;

    readonly RiderTargettable? riderTargettable = rider.Object.GetBelow<RiderTargettable>();

    /// <summary>The health of his dinosaur in the last frame.</summary>
    float health;

    public bool CanDrink() => !rider.CurrentBattleEntity.Stunned && !rider.joyPawn.isFlying && !rider.joyPawn.IsMoving;

    public void PerformDrink(TargettableWater targettableWater)
    {
        if (rider.targetActionAI.HasTarget) return;

        var drinker = rider.joyPawn.animator.Object;
        rider.targetActionAI.PerformActionOnTargetWhenInRange(drinker, targettableWater, (riderTargettable.Alive()?.Radius ?? 0) + targettableWater.Radius,
            new TargetAction { actionToPerform = OnStartDrink, nearerIfHeCan = MathF.Max(1, Footprint.Of(drinker).Snout - snoutOverWater) });
        rider.Hear(rider.targetActionAI.OnFinished, RaiseStopDrinking);
    }

    public void Update()
    {
        if (rider.MountedDino?.battleEntity is not { IsInitialised: true, SurvivalPlayer: { } survivor } drinker) return;

        bool isStruck = drinker.GetHP() < health && drinker.LastAttackedBy != drinker; // hunger hurts too
        health = drinker.GetHP();
        bool hasClickedEnemy = rider.riderTargettingController.currentTargettable is TargettableDino;
        // His main button strikes nobody before he has left the water or the food.
        bool leavesForFight = rider.targetActionAI.target is TargettableWater or TargettableFood && (isStruck || hasClickedEnemy);
        if (leavesForFight || survivor.IsDrinking && (!CanDrink() || TargettableFood.ComesBeforeWater(rider))) rider.targetActionAI.Cancel();
    }

    void OnStartDrink()
    {
        rider.joyPawn.StopMoving(); // or the rest of its turn would count as moving away
        SetDrinking(true);
    }

    void RaiseStopDrinking()
    {
        rider.Unhear(rider.targetActionAI.OnFinished, RaiseStopDrinking);
        SetDrinking(false);
    }

    void SetDrinking(bool on)
    {
        rider.CurrentBattleEntity.SurvivalPlayer?.SetDrinking(on);
        rider.MountedDino?.ToggleDrinkingAnimation(on);
    }
}
