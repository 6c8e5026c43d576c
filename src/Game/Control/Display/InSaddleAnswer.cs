namespace PexloGames;

/// <summary>For keys that have a button only on foot.</summary>
public sealed class InSaddleAnswer : KeyAnswer
{
    protected override bool IsWithoutButtons => OwnMount.CanWorkOnFoot;
    protected override string Words => Game.LocalRider is { PlayingAsDino: true } ? "Dinosaurs can't sneak" : words;
}
