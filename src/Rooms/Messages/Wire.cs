namespace Rooms;

/// <summary>Constants of the protocol. A packet consists of messages, each preceded by its length in two bytes.</summary>
static class Wire
{
    /// <summary>The first byte of every message.</summary>
    public const byte Version = RoomClient.Version;

    /// <summary>The version and the type.</summary>
    public const int HeaderSize = 2;

    /// <summary>The largest message that a player may send.</summary>
    public const int LargestFromPlayer = 16 * 1024;

    /// <summary>The largest size of all properties of one player or room.</summary>
    public const int LargestTable = 2 * 1024;

    /// <summary>Limited because a player who enters a room receives everything about the others in one message of less than 64 KB.</summary>
    public const int MostPlayersInRoom = 30;

    /// <summary>The seconds without a packet after which a connection counts as lost.</summary>
    public const int SilenceUntilLost = 8;

    /// <summary>Reads the next message of a packet. Returns false if the rest is damaged.</summary>
    public static bool Next(ref ReadOnlySpan<byte> packet, out ReadOnlySpan<byte> message)
    {
        message = default;
        if (packet.Length < 2) return false;

        int length = packet[0] | packet[1] << 8;
        if (length < HeaderSize || length > packet.Length - 2) return false;

        message = packet.Slice(2, length);
        packet = packet[(2 + length)..];
        return true;
    }
}
