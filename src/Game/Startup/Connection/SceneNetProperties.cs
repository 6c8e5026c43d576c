using System.Collections.Immutable;

namespace PexloGames;

/// <summary>Ties a room to one area and one kind of play. Players find it by that.</summary>
public sealed class SceneNetProperties
{
    public const string SCENE_KEY = "s", ROOMTYPE_KEY = "rt";
    public const byte MAX_PLAYERS_PER_ROOM = 12;

    public SceneNetProperties(SceneReference sceneRef, RoomType roomType) =>
        RoomProperties = new Dictionary<string, object?> { [SCENE_KEY] = sceneRef.SceneName, [ROOMTYPE_KEY] = (int)roomType };

    public SceneNetProperties(string scenePath, RoomType roomType) : this(new SceneReference(scenePath), roomType) { }

    /// <summary>The lobby shows them with each room.</summary>
    public static ImmutableArray<string> RoomPropertiesForLobby { get; } = [SCENE_KEY, ROOMTYPE_KEY];

    public Dictionary<string, object?> RoomProperties { get; set; }

    public NetRoomOptions GetRoomOptions() => new() { MaxPlayers = MAX_PLAYERS_PER_ROOM, Properties = RoomProperties, ListedKeys = RoomPropertiesForLobby };

    /// <summary>For a room in the lobby's list.</summary>
    public bool RoomSceneMatches(NetListing roomInfo) => Matches(roomInfo.Properties);

    /// <summary>For the room that was joined.</summary>
    public bool RoomPropertiesMatch(NetRoom room) => Matches(room.Properties);

    /// <summary>Rooms of other software may say anything or nothing there.</summary>
    bool Matches(IReadOnlyDictionary<string, object?> others) =>
        Equals(others.GetValueOrDefault(SCENE_KEY), RoomProperties.GetValueOrDefault(SCENE_KEY))
        && others.GetValueOrDefault(ROOMTYPE_KEY) is int roomType && Equals(roomType, RoomProperties.GetValueOrDefault(ROOMTYPE_KEY));
}
