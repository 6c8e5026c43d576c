namespace Rooms;

/// <summary>
/// The messages to be sent on a connection. They are combined into packets: a busy connection gets fuller packets instead of more. It can
/// be used by several threads.
/// </summary>
sealed class Outbox(Link link)
{
    /// <summary>A full list of rooms is almost as large. The service has so much, and half of it again, for each player who reads nothing.</summary>
    const int mostWaiting = 512 * 1024;

    /// <summary>The first is about two seconds of a full room. The connection counts as behind until almost nothing is waiting.</summary>
    const int manyWaiting = 32 * 1024, fewWaiting = 2 * 1024;

    readonly Lock turn = new();
    byte[] bytes = new byte[1024];
    int start, end;
    bool isBehind;

    /// <summary>True if messages arrive so late that states would be outdated.</summary>
    public bool IsBehind
    {
        get
        {
            lock (turn) return isBehind = end - start > (isBehind ? fewWaiting : manyWaiting);
        }
    }

    /// <summary>Returns false if so much is waiting that the other end cannot receive it.</summary>
    public bool Add(ReadOnlySpan<byte> message)
    {
        lock (turn)
        {
            if (message.Length <= Pieces.Size) return Put([], message);

            while (!message.IsEmpty)
            {
                var piece = message[..Math.Min(message.Length, Pieces.Size)];
                message = message[piece.Length..];
                if (!Put([Wire.Version, (byte)MessageKind.Piece, message.IsEmpty ? (byte)1 : (byte)0], piece)) return false;
            }
            return true;
        }
    }

    bool Put(ReadOnlySpan<byte> head, ReadOnlySpan<byte> body)
    {
        int length = head.Length + body.Length, needed = 2 + length;
        if (end - start + needed > mostWaiting) return false;

        if (end + needed > bytes.Length) MakeRoom(needed);
        bytes[end] = (byte)length;
        bytes[end + 1] = (byte)(length >> 8);
        head.CopyTo(bytes.AsSpan(end + 2));
        body.CopyTo(bytes.AsSpan(end + 2 + head.Length));
        end += needed;
        return true;
    }

    /// <summary>Sends as much as the connection accepts now, and keeps the rest.</summary>
    /// <param name="mayGather">On a long way the last messages may wait a moment for others.</param>
    /// <returns>Whether that was anything.</returns>
    public bool Send(bool mayGather)
    {
        lock (turn)
        {
            int before = start;
            while (start < end && link.HasRoom)
            {
                int cut = start + FrameAt(start);
                while (cut < end && cut + FrameAt(cut) - start <= link.PacketSize) cut += FrameAt(cut);
                if (mayGather && cut == end && link.IsGathering) break;

                link.Send(bytes.AsSpan(start, cut - start));
                start = cut;
            }
            bool isAnything = start > before;
            if (start == end) start = end = 0;
            return isAnything;
        }
    }

    int FrameAt(int at) => 2 + (bytes[at] | bytes[at + 1] << 8);

    void MakeRoom(int needed)
    {
        int waiting = end - start;
        int wanted = Math.Min((waiting + needed) * 2, mostWaiting * 3 / 2);
        var target = wanted > bytes.Length ? new byte[wanted] : bytes;
        bytes.AsSpan(start, waiting).CopyTo(target);
        bytes = target;
        start = 0;
        end = waiting;
    }
}
