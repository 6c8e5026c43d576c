namespace Rooms;

/// <summary>What both ends agree on. A packet is a row of messages, each behind its length in two bytes.</summary>
static class Wire
{
    /// <summary>Stands at the beginning of every message.</summary>
    public const byte Version = 1;

    /// <summary>Version and kind.</summary>
    public const int HeaderSize = 2;

    /// <summary>More than any honest message of a player needs.</summary>
    public const int LargestFromPlayer = 16 * 1024;

    /// <summary>All properties of one player or room together.</summary>
    public const int LargestTable = 2 * 1024;

    /// <summary>Whoever enters a room learns all about the others in one message, which has to stay below 64 KB.</summary>
    public const int MostPlayersInRoom = 30;

    /// <summary>A line that is silent for so many seconds is lost.</summary>
    public const int SilenceUntilLost = 8;

    /// <summary>Cuts the next message off the packet. False when what is left of it is damaged.</summary>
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
