namespace Rooms;

/// <summary>
/// What a player sends to enter a room: one to create, one with a name, or any with these properties. The player comes along with name and properties.
/// </summary>
sealed record JoinRequest(MessageKind Kind, string RoomName, RoomOptions Options, string PlayerName, IReadOnlyDictionary<string, object?> PlayerProperties)
{
    /// <summary>Enter only if the room still keeps a place.</summary>
    public bool OnlyReturn { get; init; }

    public MessageWriter Write(MessageWriter writer)
    {
        writer.Begin(Kind).Text(RoomName).Bool(OnlyReturn)
            .Byte((byte)Math.Clamp(Options.MaxPlayers, 1, 255)).Bool(Options.IsVisible).Bool(Options.IsOpen).Table(Options.Properties);
        writer.Byte((byte)Options.ListedKeys.Count);
        foreach (string key in Options.ListedKeys) writer.Text(key);
        return writer.Text(PlayerName).Table(PlayerProperties);
    }

    /// <summary>Null when the message is damaged.</summary>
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
