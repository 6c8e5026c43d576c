/*
 * Hands the walk to the water to the rider's targetActionAI, whose callbacks switch drinking on
 * and off, while Update cancels that action once a drinking dinosaur may no longer drink.
 */
namespace PexloGames;

/// <summary>Leads the dinosaur to the water and lets it drink until somebody moves it or frightens it.</summary>
public sealed class RiderDrinking(Rider rider)
{
    readonly RiderTargettable? riderTargettable = rider.Object.GetBelow<RiderTargettable>();

    public bool CanDrink() => !rider.CurrentBattleEntity.Stunned && !rider.joyPawn.isFlying && !rider.joyPawn.IsMoving;

    public void PerformDrink(TargettableWater targettableWater)
    {
        // A second call during an action would subscribe RaiseStopDrinking twice.
        if (rider.targetActionAI.HasTarget) return;

        // In range means within the sum of both radii; without a live riderTargettable only the
        // water's counts, so 0 + 3 gives 3.
        rider.targetActionAI.PerformActionOnTargetWhenInRange(rider.joyPawn.animator.Object, targettableWater,
            (riderTargettable.Alive()?.Radius ?? 0) + targettableWater.Radius, new TargetAction { actionToPerform = OnStartDrink });
        rider.targetActionAI.OnFinished += RaiseStopDrinking;
    }

    public void Update()
    {
        if (rider.MountedDino?.battleEntity?.SurvivalPlayer is { IsDrinking: true } && !CanDrink()) rider.targetActionAI.Cancel();
    }

    void OnStartDrink() => SetDrinking(true);

    void RaiseStopDrinking()
    {
        // Unsubscribes first, so that the end of a later action doesn't stop drinking again.
        rider.targetActionAI.OnFinished -= RaiseStopDrinking;
        SetDrinking(false);
    }

    void SetDrinking(bool on)
    {
        rider.CurrentBattleEntity.SurvivalPlayer?.SetDrinking(on);
        rider.MountedDino?.ToggleDrinkingAnimation(on);
    }
}
