/*
 * Converts the answer to a join request, with the players already in the room, to and from message
 * bytes. The fields carry no tags, so each Write and its Read must keep the same order and types.
 * Reading goes on past damage with default values, and only the check at the end of
 * JoinAnswer.Read rejects the result.
 */
namespace Rooms;

/// <summary>A player as others see him.</summary>
sealed record PlayerRecord(int Number, string Name, IReadOnlyDictionary<string, object?> Properties)
{
    /// <summary>
    /// Begins no message of its own, so that several records can follow each other in one.
    /// </summary>
    public MessageWriter Write(MessageWriter writer) => writer.Int(Number).Text(Name).Table(Properties);

    /// <summary>
    /// A name that is too long marks the reader as damaged instead of being cut.
    /// </summary>
    public static PlayerRecord Read(ref MessageReader reader) => new(reader.Int(), reader.Text(Names.LongestPlayerName), reader.Table());
}

/// <summary>The room at the moment in which a player enters.</summary>
/// <param name="IsNew">It did not exist before.</param>
/// <param name="Number">That of whoever entered.</param>
sealed record JoinAnswer(bool IsNew, string RoomName, RoomOptions Options, int Number, int Master, IReadOnlyList<PlayerRecord> Others)
{
    public MessageWriter Write(MessageWriter writer)
    {
        writer.Begin(MessageKind.Joined).Bool(IsNew).Text(RoomName)
            .Byte((byte)Options.MaxPlayers).Bool(Options.IsVisible).Bool(Options.IsOpen).Table(Options.Properties)
            .Int(Number).Int(Master).Byte((byte)Others.Count);
        foreach (var other in Others) other.Write(writer);
        return writer;
    }

    /// <summary>Returns null for a damaged message.</summary>
    public static JoinAnswer? Read(MessageReader reader)
    {
        // Arguments and initializers run in written order, which is the order of the bytes.
        var answer = new JoinAnswer(reader.Bool(), reader.Text(), new RoomOptions
        {
            MaxPlayers = reader.Byte(),
            IsVisible = reader.Bool(),
            IsOpen = reader.Bool(),
            Properties = reader.Table(),
        }, reader.Int(), reader.Int(), ReadOthers(ref reader));
        return reader.IsWhole ? answer : null;
    }

    static PlayerRecord[] ReadOthers(ref MessageReader reader)
    {
        // The count is a single byte, hence 255. If it exceeds the bytes left, it is read as 0 and
        // the message counts as damaged.
        var others = new PlayerRecord[reader.Count(255)];
        for (int i = 0; i < others.Length; i++) others[i] = PlayerRecord.Read(ref reader);
        return others;
    }
}
