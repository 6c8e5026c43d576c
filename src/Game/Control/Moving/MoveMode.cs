namespace PexloGames;

/// <summary>The modes of movement.</summary>
public enum MoveMode { Directional, Tank, Flying, Tap }
