namespace PexloGames.Abilities;

/// <summary>An ability that is cast.</summary>
[Unfinished("it cannot be cast")]
public abstract class Ability : AbilityBase;
