namespace Rooms;

/// <summary>How somebody left the room.</summary>
public enum Departure : byte
{
    /// <summary>He has gone to another room.</summary>
    Elsewhere,

    /// <summary>He has ended the connection, as with his game.</summary>
    Ended,

    /// <summary>His connection has failed. He may come back.</summary>
    Lost,
}

/// <summary>A player in the room, or the local player.</summary>
public sealed class Player
{
    internal Player(int number, string name, bool isLocal, Properties properties)
    {
        Number = number;
        Name = name;
        IsLocal = isLocal;
        Properties = properties;
    }

    /// <summary>Unique in the room, in the order of joining. The local player keeps it until he enters the next room.</summary>
    public int Number { get; internal set; }

    /// <summary>Plain text without markup. Use <see cref="RoomClient.PlayerName"/> to change the local one.</summary>
    public string Name { get; internal set; }

    public bool IsLocal { get; }

    /// <summary>Known once he has left.</summary>
    public Departure Departure { get; internal set; }

    /// <summary>
    /// The player himself and the master can change them, but his <see cref="Teams.ScoreKey">points</see> only the master. Changes by others are
    /// reverted by the service.
    /// </summary>
    public Properties Properties { get; }

    public override string ToString() => $"{Name} ({Number})";
}
