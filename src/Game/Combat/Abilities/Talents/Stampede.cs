namespace PexloGames.Abilities;

/// <summary>The same, for those who run in herds.</summary>
public sealed class Stampede : Haste;
