/*
 * Compares the previous room with the properties wanted for SceneToLoad and the current room type;
 * without a previous room the answer is false.
 */
namespace PexloGames;

public partial class TransDDOL
{
    /// <summary>A switch for finding errors.</summary>
    public bool disallowSceneChange;

    public partial bool StaysHere => disallowSceneChange;

    public bool PreviousRoomMatchesRoomType() =>
        PreviousRoom is { } room && new SceneNetProperties(SceneToLoad, NetworkRoomInfo.RoomType).RoomPropertiesMatch(room);
}
