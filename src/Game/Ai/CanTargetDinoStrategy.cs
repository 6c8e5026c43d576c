namespace PexloGames;

/// <summary>Says which dinosaurs the player may aim at.</summary>
[Unfinished("has no opinion")]
public sealed class CanTargetDinoStrategy;
