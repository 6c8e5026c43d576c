namespace PexloGames.Abilities;

/// <summary>An ability that works by itself.</summary>
[Unfinished("it does nothing")]
public abstract class Talent : AbilityBase;
