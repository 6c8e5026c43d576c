namespace PexloGames;

/// <summary>How the player's input moves him.</summary>
public enum MoveMode { Directional, Tank, Flying, Tap }
