namespace PexloGames;

/// <summary>The mode that is played in a room.</summary>
public enum RoomType
{
    /// <summary>The story: exploring and quests.</summary>
    Normal,
    Survival,
    TeamPvP,
    Battle1v1,
}
