/*
 * Encodes a block of RGBA bytes as a PNG file. Write puts down the fixed signature and then three
 * chunks in the order the format demands, each framed by WriteChunk with a length and a checksum.
 * The middle chunk holds the rows, which Packed filters and compresses in memory first, because
 * the length stands before the data.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Modeller.Icons;

/// <summary>Writes pixels of four bytes (red, green, blue, alpha) as a picture file.</summary>
static class PngFile
{
    static readonly byte[] start = [137, 80, 78, 71, 13, 10, 26, 10];

    public static void Write(string path, int width, int height, byte[] pixels)
    {
        using var file = File.Create(path);
        file.Write(start);

        // Bit depth 8 and colour type 6 mean four channels of one byte; the last three bytes stay
        // zero for the standard compression and filter methods and no interlacing.
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, 6);
        WriteChunk(file, "IHDR", header);
        WriteChunk(file, "IDAT", Packed(width, height, pixels));
        WriteChunk(file, "IEND", []);
    }

    /// <summary>Each row stands as its difference from the row above, which packs smaller.</summary>
    static byte[] Packed(int width, int height, byte[] pixels)
    {
        const byte differenceFromAbove = 2;
        int stride = width * 4;
        var row = new byte[stride + 1];
        row[0] = differenceFromAbove;
        var packed = new MemoryStream();
        // The stream must be closed before ToArray, or the end of the compressed data would be
        // missing.
        using (var zip = new ZLibStream(packed, CompressionLevel.Optimal))
        {
            for (int y = 0; y < height; y++)
            {
                // The difference wraps at 256, so 10 below 250 is stored as 16, and a reader's
                // wrapping addition restores 10.
                for (int i = 0; i < stride; i++) row[i + 1] = (byte)(pixels[y * stride + i] - (y > 0 ? pixels[(y - 1) * stride + i] : 0));
                zip.Write(row);
            }
        }
        return packed.ToArray();
    }

    static void WriteChunk(Stream file, string name, byte[] data)
    {
        Span<byte> number = stackalloc byte[4];
        // The checksum covers name and data together, while the length counts the data alone.
        byte[] body = [.. Encoding.ASCII.GetBytes(name), .. data];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(body);
        BinaryPrimitives.WriteUInt32BigEndian(number, Checksum(body));
        file.Write(number);
    }

    static uint Checksum(byte[] data)
    {
        uint sum = uint.MaxValue;
        foreach (byte value in data)
        {
            sum ^= value;
            for (int bit = 0; bit < 8; bit++) sum = (sum & 1) == 0 ? sum >> 1 : sum >> 1 ^ 0xEDB88320;
        }
        return ~sum;
    }
}
