namespace PexloGames.Abilities;

/// <summary>Talent: <see cref="Haste"/> under another name, for herd animals.</summary>
public sealed class Stampede : Haste;
