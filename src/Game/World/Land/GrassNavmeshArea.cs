namespace PexloGames;

/// <summary>Marks the walkable ground in its box as grass.</summary>
public sealed class GrassNavmeshArea : NavVolume;
