namespace PexloGames;

public partial class TransDDOL
{
    public bool PreviousRoomMatchesRoomType() =>
        PreviousRoom is { } room && new SceneNetProperties(SceneToLoad, NetworkRoomInfo.RoomType).RoomPropertiesMatch(room);
}
