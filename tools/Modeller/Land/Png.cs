/*
 * Writes an uncompromising minimum of the PNG format: the signature, then a header, one block of
 * packed pixels and an end mark, each framed by Chunk with its length and checksum. The pixels
 * must hold at least width * height * 3 bytes, or Slice throws.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Modeller.Land;

/// <summary>Writes pictures: three bytes a pixel, rows from the top.</summary>
static class Png
{
    public static void Write(string path, int width, int height, ReadOnlySpan<byte> pixels)
    {
        using var file = File.Create(path);
        file.Write([137, 80, 78, 71, 13, 10, 26, 10]);
        // The last three bytes stay zero: the usual packing, the usual filters and no interlacing.
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, 2);
        Chunk(file, "IHDR", header);
        using var packed = new MemoryStream();
        // The packer has to be closed before the bytes are taken, because it writes its last ones
        // then; true keeps the memory stream open.
        using (var packer = new ZLibStream(packed, CompressionLevel.Fastest, true))
            for (int y = 0; y < height; y++)
            {
                // Each row begins with its filter, and 0 means the bytes are stored unchanged.
                packer.WriteByte(0);
                packer.Write(pixels.Slice(y * width * 3, width * 3));
            }
        Chunk(file, "IDAT", packed.ToArray());
        Chunk(file, "IEND", []);
    }

    static void Chunk(Stream file, string kind, byte[] content)
    {
        byte[] length = new byte[4], check = new byte[4], body = [.. Encoding.ASCII.GetBytes(kind), .. content];
        BinaryPrimitives.WriteInt32BigEndian(length, content.Length);
        // The checksum covers the kind and the content, but not the length.
        uint sum = uint.MaxValue;
        foreach (byte b in body)
        {
            sum ^= b;
            for (int bit = 0; bit < 8; bit++) sum = (sum & 1) != 0 ? sum >> 1 ^ 0xEDB88320 : sum >> 1;
        }
        BinaryPrimitives.WriteUInt32BigEndian(check, ~sum);
        file.Write(length);
        file.Write(body);
        file.Write(check);
    }
}
