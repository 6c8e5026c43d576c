namespace PexloGames;

/// <summary>For keys that have a button only on foot.</summary>
public sealed class InSaddleAnswer : KeyAnswer
{
    protected override bool IsWithoutButtons => Game.LocalRider is { MountedDino: not null, isInTransition: false, joyPawn.isFlying: false };
    protected override string Words => Game.LocalRider is { PlayingAsDino: true } ? "Dinosaurs can't sneak" : OwnMount.CanWorkOnFoot ? words : "Nobody sneaks in the saddle";
}
