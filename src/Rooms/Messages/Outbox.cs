namespace Rooms;

/// <summary>
/// What is to go out on one line. Messages travel together where they can: a line that is busy gets fuller packets, not more of them.
/// Several threads may add and send.
/// </summary>
sealed class Outbox(Link link)
{
    const int MostWaiting = 1024 * 1024;

    readonly Lock turn = new();
    byte[] bytes = new byte[1024];
    int start, end;

    /// <summary>False when so much waits already that the other end cannot be keeping up.</summary>
    public bool Add(ReadOnlySpan<byte> message)
    {
        lock (turn)
        {
            int needed = 2 + message.Length;
            if (end - start + needed > MostWaiting) return false;

            if (end + needed > bytes.Length) MakeRoom(needed);
            bytes[end] = (byte)message.Length;
            bytes[end + 1] = (byte)(message.Length >> 8);
            message.CopyTo(bytes.AsSpan(end + 2));
            end += needed;
            return true;
        }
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
