/*
 * Opens a .glb file, packed or plain, and hands out its JSON description and the numbers to which
 * it points. The constructor loads the whole file, checks the header and parses the JSON.
 * ModelReader then walks that description and asks for accessors by index. Floats, Values and
 * Indices go through Find, which locates the numbers, checks that they lie within the file and
 * charges them to one budget for the whole file. A failed check throws, and ModelFile.Load catches
 * and logs that.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Engine;

/// <summary>The content of a .glb file: a JSON description and binary data. The modeller packs it with gzip, which leaves a third of it.</summary>
sealed class GlbFile
{
    const uint magic = 0x46546C67, jsonChunk = 0x4E4F534A;
    const int bytes = 5121, shorts = 5123, integers = 5125, floats = 5126;

    const uint mostBytes = 256 << 20;

    /// <summary>Gzip leaves no less of anything.</summary>
    const int mostTimesSmaller = 1032;

    readonly byte[] file;
    readonly int numbers;
    readonly JsonElement[] accessors, views;

    /// <summary>How many numbers may still be read. A small file could name the same ones again and again, until they fill the memory.</summary>
    long left;

    public JsonElement Description { get; }

    public GlbFile(string fullPath)
    {
        file = Read(fullPath);
        // Each number takes at least one byte, so accessors that do not share data cannot use this
        // up. Reading an accessor twice counts twice.
        left = file.Length;
        // Word gives 0 beyond the end, so a file that is too short fails here too.
        if (Word(0) != magic || Word(4) != 2 || Word(16) != jsonChunk) throw new ContentException($"{fullPath} is not a .glb file");

        int jsonLength = (int)Word(12);
        // The JSON starts at byte 20, and 8 more bytes precede the binary data. With 1000 bytes of
        // JSON, the numbers start at 1028.
        numbers = 20 + jsonLength + 8;
        // The parsed JSON refers to this memory instead of copying it, so the array must not
        // change.
        Description = JsonDocument.Parse(file.AsMemory(20, jsonLength)).RootElement;
        accessors = All("accessors");
        views = All("bufferViews");
    }

    /// <summary>The last number of a packed file is its length without the packing.</summary>
    static byte[] Read(string fullPath)
    {
        using var packed = File.OpenRead(fullPath);
        if (packed.ReadByte() != 0x1F || packed.ReadByte() != 0x8B) return File.ReadAllBytes(fullPath);

        Span<byte> last = stackalloc byte[4];
        packed.Seek(-last.Length, SeekOrigin.End);
        packed.ReadExactly(last);
        uint length = BinaryPrimitives.ReadUInt32LittleEndian(last);
        // Checked before memory is reserved: a file of 1000 bytes may claim 1,032,000 at most.
        if (length > Math.Min(mostBytes, packed.Length * mostTimesSmaller)) throw new ContentException("the file is too large");

        // Need not be cleared, because ReadExactly fills all of it or throws.
        byte[] all = GC.AllocateUninitializedArray<byte>((int)length);
        packed.Position = 0;
        using var from = new GZipStream(packed, CompressionMode.Decompress);
        from.ReadExactly(all);
        return all;
    }

    /// <summary>A list of the description, as an array for quick access.</summary>
    public JsonElement[] All(string list) => Description.TryGetProperty(list, out var found) ? [.. found.EnumerateArray()] : [];

    /// <summary>The numbers of an accessor. Normalised integers are converted to the range from 0 to 1.</summary>
    public float[] Floats(int accessor)
    {
        var source = Find(accessor, out int kind, out int count, out int width, out int stride);
        // A normalised short of 65535 becomes 1, and a byte of 51 becomes 0.2. Without the flag
        // they stay 65535 and 51.
        bool isShare = accessors[accessor].TryGetProperty("normalized", out var normalised) && normalised.GetBoolean();
        // Floats without gaps are copied in one piece. Interleaved ones take the loop below.
        if (kind == floats && stride == width * 4) return MemoryMarshal.Cast<byte, float>(source[..(count * stride)]).ToArray();

        var result = new float[count * width];
        for (int i = 0; i < count; i++)
            for (int j = 0; j < width; j++)
                result[i * width + j] = kind switch
                {
                    floats => BinaryPrimitives.ReadSingleLittleEndian(source[(i * stride + j * 4)..]),
                    shorts => BinaryPrimitives.ReadUInt16LittleEndian(source[(i * stride + j * 2)..]) / (isShare ? 65535f : 1),
                    bytes => source[i * stride + j] / (isShare ? 255f : 1),
                    _ => throw new ContentException($"numbers of kind {kind} are not expected here"),
                };
        return result;
    }

    /// <summary>The numbers of an accessor as vectors, quaternions or matrices.</summary>
    public T[] Values<T>(int accessor) where T : unmanaged => MemoryMarshal.Cast<float, T>(Floats(accessor)).ToArray();

    /// <summary>
    /// Unlike Floats, this keeps whole numbers. An integer above 2,147,483,647 turns negative,
    /// which ReadTriangles rejects as a corner.
    /// </summary>
    public int[] Indices(int accessor)
    {
        var source = Find(accessor, out int kind, out int count, out int width, out int stride);
        var result = new int[count * width];
        for (int i = 0; i < count; i++)
            for (int j = 0; j < width; j++)
                result[i * width + j] = kind switch
                {
                    integers => BinaryPrimitives.ReadInt32LittleEndian(source[(i * stride + j * 4)..]),
                    shorts => BinaryPrimitives.ReadUInt16LittleEndian(source[(i * stride + j * 2)..]),
                    _ => source[i * stride + j],
                };
        return result;
    }

    uint Word(int at) => at + 4 <= file.Length ? BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(at)) : 0;

    ReadOnlySpan<byte> Find(int accessor, out int kind, out int count, out int width, out int stride)
    {
        var described = accessors[accessor];
        kind = described.GetProperty("componentType").GetInt32();
        count = described.GetProperty("count").GetInt32();
        width = described.GetProperty("type").GetString() switch { "SCALAR" => 1, "VEC2" => 2, "VEC3" => 3, "MAT4" => 16, _ => 4 };
        int size = kind switch { bytes => 1, shorts => 2, _ => 4 };

        var view = views[described.GetProperty("bufferView").GetInt32()];
        stride = Number(view, "byteStride", width * size);
        var source = file.AsSpan(numbers + Number(view, "byteOffset", 0) + Number(described, "byteOffset", 0));
        left -= (long)count * width;
        // The last element needs no gap behind it: three elements of 12 bytes with a stride of 16
        // need 44 bytes, not 48. The long arithmetic keeps a huge count from overflowing.
        if (count < 0 || stride < width * size || (long)count * stride > source.Length + stride - width * size || left < 0)
            throw new ContentException("it has fewer numbers than it says");
        return source;
    }

    static int Number(JsonElement of, string name, int otherwise) => of.TryGetProperty(name, out var value) ? value.GetInt32() : otherwise;
}
