namespace PexloGames.Abilities;

/// <summary>Talent: <see cref="Haste"/> under the name that it has for herd animals.</summary>
public sealed class Stampede : Haste;
