namespace PexloGames;

/// <summary>For keys that have a button only on the ground.</summary>
public sealed class InAirAnswer : KeyAnswer
{
    protected override bool IsWithoutButtons => Game.LocalRider is { joyPawn.isFlying: true };
    protected override bool CanPlay => base.CanPlay && PlayerScreen.TakesPress();
}
