namespace PexloGames;

/// <summary>Marks an object whose transparency another component sets.</summary>
public sealed class DontUndither : Component;
