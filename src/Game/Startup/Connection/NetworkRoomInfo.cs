namespace PexloGames;

/// <summary>Which mode is played in the current room.</summary>
public static class NetworkRoomInfo
{
    static readonly PerGame<RoomType> roomType = new(() => RoomType.Normal);

    public static RoomType RoomType
    {
        get => roomType.Value;
        set => roomType.Value = value;
    }

    public static bool IsStoryRoom => RoomType == RoomType.Normal;

    /// <summary>True for every mode except the story.</summary>
    public static bool IsPvPRoom => !IsStoryRoom;
    public static bool IsTeamPvPRoom => RoomType == RoomType.TeamPvP;
    public static bool IsSurvivalRoom => RoomType == RoomType.Survival;
    public static bool Is1v1Room => RoomType == RoomType.Battle1v1;

    public static void SetRoomType(RoomType roomType) => RoomType = roomType;
}
