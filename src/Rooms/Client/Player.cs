namespace Rooms;

/// <summary>Somebody in the room, or the local player on the way to one.</summary>
public sealed class Player
{
    internal Player(int number, string name, bool isLocal, Properties properties)
    {
        Number = number;
        Name = name;
        IsLocal = isLocal;
        Properties = properties;
    }

    /// <summary>Given by the room in the order of coming, never twice. The local player keeps the last one until the next room.</summary>
    public int Number { get; internal set; }

    /// <summary>Plain text without markup. The local one is set with <see cref="RoomClient.PlayerName"/>.</summary>
    public string Name { get; internal set; }

    public bool IsLocal { get; }

    /// <summary>The player itself and the master write them. What others write holds only until the service has looked at it.</summary>
    public Properties Properties { get; }

    public override string ToString() => $"{Name} ({Number})";
}
