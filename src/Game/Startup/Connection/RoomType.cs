namespace PexloGames;

/// <summary>What is played in a room.</summary>
public enum RoomType
{
    /// <summary>The story: roaming and quests.</summary>
    Normal,
    Survival,
    TeamPvP,
    Battle1v1,
}
