using System.Collections.Immutable;

namespace PexloGames;

/// <summary>The properties by which players find a room: its area and its mode.</summary>
public sealed class SceneNetProperties
{
    public const string SCENE_KEY = "s", ROOMTYPE_KEY = "rt";
    public const byte MAX_PLAYERS_PER_ROOM = NetRoomOptions.UsualPlayers;

    public SceneNetProperties(SceneReference sceneRef, RoomType roomType) =>
        RoomProperties = new Dictionary<string, object?> { [SCENE_KEY] = sceneRef.SceneName, [ROOMTYPE_KEY] = (int)roomType };

    public SceneNetProperties(string scenePath, RoomType roomType) : this(new SceneReference(scenePath), roomType) { }

    /// <summary>The properties that the lobby lists for each room.</summary>
    public static ImmutableArray<string> RoomPropertiesForLobby { get; } = [SCENE_KEY, ROOMTYPE_KEY];

    public Dictionary<string, object?> RoomProperties { get; set; }

    /// <summary>
    /// The full name of the room that the player has chosen or founded in this area and mode, or an empty text. His friends look for him there after each
    /// journey.
    /// </summary>
    public string ChosenRoom
    {
        get => Preferences.Plain.GetText(ChosenRoomKey);
        set => Preferences.Plain.SetText(ChosenRoomKey, value);
    }

    string ChosenRoomKey => $"ChosenRoom_{RoomProperties[SCENE_KEY]}_{RoomProperties[ROOMTYPE_KEY]}";

    public NetRoomOptions GetRoomOptions() => new() { MaxPlayers = MAX_PLAYERS_PER_ROOM, Properties = RoomProperties, ListedKeys = RoomPropertiesForLobby };

    /// <summary>For a room in the lobby's list.</summary>
    public bool RoomSceneMatches(NetListing roomInfo) => Matches(roomInfo.Properties);

    /// <summary>For the room that the player has joined.</summary>
    public bool RoomPropertiesMatch(NetRoom room) => Matches(room.Properties);

    /// <summary>The values come from other games, so they may be missing or have another type.</summary>
    bool Matches(IReadOnlyDictionary<string, object?> others) =>
        Equals(others.GetValueOrDefault(SCENE_KEY), RoomProperties.GetValueOrDefault(SCENE_KEY))
        && others.GetValueOrDefault(ROOMTYPE_KEY) is int roomType && Equals(roomType, RoomProperties.GetValueOrDefault(ROOMTYPE_KEY));
}
