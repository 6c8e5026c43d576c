namespace Rooms;

/// <summary>
/// What is to go out on one line. Messages travel together where they can: a line that is busy gets fuller packets, not more of them.
/// Several threads may add and send.
/// </summary>
sealed class Outbox(Link link)
{
    const int MostWaiting = 1024 * 1024;

    /// <summary>About two seconds of a full room. It is over when next to nothing waits.</summary>
    const int ManyWaiting = 32 * 1024, FewWaiting = 2 * 1024;

    readonly Lock turn = new();
    byte[] bytes = new byte[1024];
    int start, end;
    bool isBehind;

    /// <summary>What is sent now arrives late: a state would be old by then.</summary>
    public bool IsBehind
    {
        get
        {
            lock (turn) return isBehind = end - start > (isBehind ? FewWaiting : ManyWaiting);
        }
    }

    /// <summary>False when so much waits already that the other end cannot be keeping up.</summary>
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
        if (end - start + needed > MostWaiting) return false;

        if (end + needed > bytes.Length) MakeRoom(needed);
        bytes[end] = (byte)length;
        bytes[end + 1] = (byte)(length >> 8);
        head.CopyTo(bytes.AsSpan(end + 2));
        body.CopyTo(bytes.AsSpan(end + 2 + head.Length));
        end += needed;
        return true;
    }

    /// <summary>Hands over as much as the line takes now. The rest stays for the next time.</summary>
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
        var target = (waiting + needed) * 2 > bytes.Length ? new byte[(waiting + needed) * 2] : bytes;
        bytes.AsSpan(start, waiting).CopyTo(target);
        (bytes, start, end) = (target, 0, waiting);
    }
}
