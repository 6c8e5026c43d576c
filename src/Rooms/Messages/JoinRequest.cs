namespace Rooms;

/// <summary>
/// A request to enter a room: to create one, to join it by name, or to join any with these properties, rather the one of this name. It
/// includes the player's name and properties.
/// </summary>
sealed record JoinRequest(MessageKind Kind, string RoomName, RoomOptions Options, string PlayerName, IReadOnlyDictionary<string, object?> PlayerProperties)
{
    /// <summary>True if the player can only enter if the room has kept his place.</summary>
    public bool OnlyReturn { get; init; }

    public MessageWriter Write(MessageWriter writer)
    {
        writer.Begin(Kind).Text(RoomName).Bool(OnlyReturn)
            .Byte((byte)Math.Clamp(Options.MaxPlayers, 1, 255)).Bool(Options.IsVisible).Bool(Options.IsOpen).Table(Options.Properties);
        writer.Byte((byte)Options.ListedKeys.Count);
        foreach (string key in Options.ListedKeys) writer.Text(key);
        return writer.Text(PlayerName).Table(PlayerProperties);
    }

    /// <summary>Returns null for a damaged message.</summary>
    public static JoinRequest? Read(MessageKind kind, MessageReader reader)
    {
        string roomName = reader.Text();
        bool onlyReturn = reader.Bool();
        var options = new RoomOptions
        {
            MaxPlayers = reader.Byte(),
            IsVisible = reader.Bool(),
            IsOpen = reader.Bool(),
            Properties = reader.Table(),
            ListedKeys = Keys(ref reader),
        };
        var request = new JoinRequest(kind, Names.Clean(roomName, Names.LongestRoomName), options,
            Names.Clean(reader.Text(), Names.LongestPlayerName), reader.Table())
        { OnlyReturn = onlyReturn };
        return reader.IsWhole ? request : null;
    }

    static string[] Keys(ref MessageReader reader)
    {
        var keys = new string[reader.Count(Values.MostProperties)];
        for (int i = 0; i < keys.Length; i++) keys[i] = reader.Text(Values.LongestKey);
        return keys;
    }
}
