/*
 * Stores each message behind its length in four bytes, between start and end. Add appends at end
 * and TryTake advances start, so messages leave in the order they came.
 */
namespace Rooms;

/// <summary>A queue of messages in one block of memory.</summary>
sealed class MessageQueue
{
    byte[] bytes = new byte[4096];
    int start, end;

    /// <summary>
    /// Includes the four bytes of each length, so even an empty message counts.
    /// </summary>
    public int Size => end - start;

    public void Add(ReadOnlySpan<byte> message)
    {
        if (start == end) start = end = 0;
        int needed = sizeof(int) + message.Length;
        if (end + needed > bytes.Length)
        {
            // Moves the content to the front if it then fills at most half the block, otherwise
            // into a larger one. With 4096 bytes, 2048 still stay.
            var larger = Size + needed > bytes.Length / 2 ? new byte[Math.Max(bytes.Length * 2, (Size + needed) * 2)] : bytes;
            bytes.AsSpan(start, Size).CopyTo(larger);
            end = Size;
            bytes = larger;
            start = 0;
        }
        BitConverter.TryWriteBytes(bytes.AsSpan(end), message.Length);
        message.CopyTo(bytes.AsSpan(end + sizeof(int)));
        end += needed;
    }

    /// <summary>The message is valid until the next one is added.</summary>
    public bool TryTake(out ReadOnlySpan<byte> message)
    {
        message = default;
        if (start == end) return false;

        int length = BitConverter.ToInt32(bytes, start);
        message = bytes.AsSpan(start + sizeof(int), length);
        start += sizeof(int) + length;
        return true;
    }

    public void Clear() => start = end = 0;
}
