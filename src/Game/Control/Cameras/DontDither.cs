namespace PexloGames;

/// <summary>Marks an object that never becomes transparent.</summary>
public sealed class DontDither : Component;
