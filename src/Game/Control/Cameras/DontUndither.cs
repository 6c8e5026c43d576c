namespace PexloGames;

/// <summary>Somebody else decides how solid this thing looks.</summary>
public sealed class DontUndither : Component;
