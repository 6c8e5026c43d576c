namespace PexloGames;

/// <summary>Water to drink from.</summary>
[Unfinished("nobody drinks")]
public sealed class TargettableWater : Component;
