namespace PexloGames;

/// <summary>Marks the navigation mesh inside its box as grass.</summary>
public sealed class GrassNavmeshArea : NavVolume;
