namespace PexloGames;

/// <summary>The rules by which a room is played.</summary>
public enum RoomType { Normal, Survival, TeamPvP, Battle1v1 }
