namespace PexloGames;

/// <summary>Keeps something out of sight as long as a new player does not need it.</summary>
[Unfinished("tutorials do not switch it")]
public sealed class DisableInTutorial : Component;
