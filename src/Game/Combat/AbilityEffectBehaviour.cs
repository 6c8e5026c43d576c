namespace PexloGames;

/// <summary>An effect on a button of the interface.</summary>
[Unfinished("it stays where it is made")]
public sealed class AbilityEffectBehaviour : Component;
