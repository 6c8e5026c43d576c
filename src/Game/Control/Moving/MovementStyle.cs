namespace PexloGames;

/// <summary>How a player on foot moves.</summary>
public enum MovementStyle { SNEAKING, WALKING, RUNNING }
