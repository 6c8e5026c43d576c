/*
 * Converts between .png files and arrays of pixels. At returns a decoded picture through a shared
 * store, where Read joins the compressed chunks, unpacks them and restores each row with Unfilter.
 * The Write methods go the other way: one puts a filter byte before each row of pixels, the other
 * compresses such rows and wraps them in chunks with checksums.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Reads the .png files that the modeller writes: four bytes per pixel, not interlaced.</summary>
public static class PngFile
{
    /// <summary>Whoever needs a picture that another thread is reading waits for it.</summary>
    static readonly Shared<string, Lazy<(int Width, Rgba[] Pixels)>> read = new(static file => new(() => Read(file)));

    static ReadOnlySpan<byte> signature => [0x89, (byte)'P', (byte)'N', (byte)'G', (byte)'\r', (byte)'\n', 0x1A, (byte)'\n'];

    /// <summary>
    /// The array belongs to the stored Lazy, so callers must only read it. The Lazy also keeps an
    /// exception from Read and throws it again at the next access.
    /// </summary>
    internal static (int Width, Rgba[] Pixels) At(string file) => read[file].Value;

    /// <summary>Writes a complete .png file.</summary>
    internal static byte[] Write(int width, int height, ReadOnlySpan<Rgba> pixels)
    {
        byte[] rows = new byte[height * (width * 4 + 1)]; // each begins with 0: no filter
        // Skips the filter byte of each row. With a width of 2 a row takes 9 bytes, so the pixels
        // of row 1 begin at byte 10.
        for (int y = 0; y < height; y++) MemoryMarshal.AsBytes(pixels.Slice(y * width, width)).CopyTo(rows.AsSpan(y * (width * 4 + 1) + 1));
        return Write(width, height, rows, CompressionLevel.Fastest);
    }

    /// <summary>Writes a complete .png file. Each row begins with the number of its filter.</summary>
    public static byte[] Write(int width, int height, ReadOnlySpan<byte> rows, CompressionLevel compression)
    {
        var packed = new MemoryStream();
        // The stream has to be disposed before packed is read, because that writes the last
        // compressed bytes.
        using (var zip = new ZLibStream(packed, compression, leaveOpen: true)) zip.Write(rows);

        // Width, height, 8 bits per channel and colour type 6, which is RGBA. The last three bytes
        // stay 0: standard compression, standard filters, no interlacing.
        byte[] head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        (head[8], head[9]) = (8, 6);
        return [.. signature, .. Chunk("IHDR"u8, head), .. Chunk("IDAT"u8, packed.ToArray()), .. Chunk("IEND"u8, [])];
    }

    static byte[] Chunk(ReadOnlySpan<byte> name, byte[] data)
    {
        // The 12 extra bytes are the length, the name and the checksum, 4 each.
        byte[] chunk = new byte[data.Length + 12];
        BinaryPrimitives.WriteInt32BigEndian(chunk, data.Length);
        name.CopyTo(chunk.AsSpan(4));
        data.CopyTo(chunk, 8);
        // The checksum covers the name and the data, but not the length.
        BinaryPrimitives.WriteUInt32BigEndian(chunk.AsSpan(data.Length + 8), CheckSum(chunk.AsSpan(4, data.Length + 4)));
        return chunk;
    }

    /// <summary>
    /// Computes the CRC-32 that the format prescribes, bit by bit, with the lowest bit first.
    /// </summary>
    static uint CheckSum(ReadOnlySpan<byte> bytes)
    {
        uint sum = uint.MaxValue;
        foreach (byte b in bytes)
        {
            sum ^= b;
            for (int bit = 0; bit < 8; bit++) sum = (sum & 1) == 0 ? sum >> 1 : sum >> 1 ^ 0xEDB88320;
        }
        return ~sum;
    }

    static (int, Rgba[]) Read(string file)
    {
        byte[] bytes = File.ReadAllBytes(file);
        // The header's data begins at byte 16, after the signature (8), the chunk's length (4) and
        // its name (4).
        int width = Number(bytes, 16), height = Number(bytes, 20), stride = width * 4;
        if ((bytes[24], bytes[25], bytes[28]) != (8, 6, 0)) throw new InvalidDataException($"{file} does not hold four bytes a point");

        var packed = new MemoryStream();
        // The compressed data may be split over several chunks that form a single stream, so they
        // are joined before unpacking.
        for (int at = 8; at < bytes.Length; at += Number(bytes, at) + 12)
            if (bytes.AsSpan(at + 4, 4).SequenceEqual("IDAT"u8)) packed.Write(bytes, at + 8, Number(bytes, at));
        packed.Position = 0;

        var pixels = new Rgba[width * height];
        // The first row has none above it, and the format treats that one as zeros. The two arrays
        // swap after each row, and reading from index 4 on leaves the empty bytes untouched.
        byte[] above = new byte[stride + 4], row = new byte[stride + 4]; // with four empty bytes to the left of the first pixel
        using var zip = new ZLibStream(packed, CompressionMode.Decompress);
        for (int y = 0; y < height; y++)
        {
            int filter = zip.ReadByte();
            zip.ReadExactly(row, 4, stride);
            Unfilter(filter, row, above);
            for (int x = 0; x < width; x++) pixels[y * width + x] = new(row[x * 4 + 4], row[x * 4 + 5], row[x * 4 + 6], row[x * 4 + 7]);
            (above, row) = (row, above);
        }
        return (width, pixels);
    }

    /// <summary>Restores the bytes of a row from their differences to the neighbouring bytes.</summary>
    static void Unfilter(int filter, byte[] row, byte[] above)
    {
        // Must run from left to right, because the filters use bytes of this row that are already
        // restored. Sums wrap at 256: 250 + 10 becomes 4.
        for (int i = 4; i < row.Length; i++)
            row[i] += filter switch
            {
                1 => row[i - 4],
                2 => above[i],
                3 => (byte)((row[i - 4] + above[i]) / 2),
                4 => Nearest(row[i - 4], above[i], above[i - 4]),
                _ => 0,
            };
    }

    static byte Nearest(int left, int above, int corner)
    {
        // Picks the neighbour closest to left + above - corner. For 100, 120 and 110 the guess is
        // 110, so the corner wins. On a tie left goes before above, and above before corner; the
        // format fixes this order, and another would distort pictures.
        int guess = left + above - corner, toLeft = Math.Abs(guess - left), toAbove = Math.Abs(guess - above), toCorner = Math.Abs(guess - corner);
        return (byte)(toLeft <= toAbove && toLeft <= toCorner ? left : toAbove <= toCorner ? above : corner);
    }

    static int Number(byte[] bytes, int at) => BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(at));
}
