/*
 * Tells the format by the first bytes, not by the file's ending, and works out the seconds from
 * header fields alone. A file that ends too early throws EndOfStreamException, an IOException,
 * which AudioClip.At logs.
 */
using System.Buffers.Binary;

namespace Engine;

/// <summary>Reads the length of a sound without decoding it.</summary>
static class SoundFile
{
    public static float Seconds(string file)
    {
        using var from = File.OpenRead(file);
        Span<byte> head = stackalloc byte[12];
        from.ReadExactly(head);
        return head.StartsWith("qoaf"u8) ? OfQoa(head)
            : head.StartsWith("RIFF"u8) ? OfWave(from)
            : throw new InvalidDataException($"{Path.GetFileName(file)} is neither .wav nor .qoa");
    }

    /// <summary>The header contains the number of samples, and the first frame the channels and the sample rate.</summary>
    static float OfQoa(ReadOnlySpan<byte> head) =>
        BinaryPrimitives.ReadUInt32BigEndian(head[4..]) / (float)(BinaryPrimitives.ReadUInt32BigEndian(head[8..]) & 0xFFFFFF);

    /// <summary>
    /// Starts at byte 12, just behind the head that Seconds has read.
    /// </summary>
    static float OfWave(FileStream from)
    {
        Span<byte> chunk = stackalloc byte[8], format = stackalloc byte[16];
        uint bytesPerSecond = 0;
        while (true)
        {
            from.ReadExactly(chunk);
            uint length = BinaryPrimitives.ReadUInt32LittleEndian(chunk[4..]);
            // 176400 bytes at 88200 per second give 2 seconds; without an earlier "fmt " chunk the
            // result is 0.
            if (chunk.StartsWith("data"u8)) return bytesPerSecond == 0 ? 0 : length / (float)bytesPerSecond;

            // Chunks are padded to even lengths: 5 bytes move on by 6.
            long next = from.Position + length + length % 2;
            if (chunk.StartsWith("fmt "u8))
            {
                from.ReadExactly(format);
                bytesPerSecond = BinaryPrimitives.ReadUInt32LittleEndian(format[8..]);
            }
            from.Position = next;
        }
    }
}
