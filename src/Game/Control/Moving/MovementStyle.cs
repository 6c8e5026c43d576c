namespace PexloGames;

/// <summary>How a player on foot goes.</summary>
public enum MovementStyle { SNEAKING, WALKING, RUNNING }
