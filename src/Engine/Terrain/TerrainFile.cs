/*
 * Saves a TerrainData to a stream and builds it again from one. Write puts an uncompressed head of
 * five bytes before one Brotli stream; Read checks the head first, then unpacks the rest into
 * memory and parses it there. The data carries no field names, so each reading method must take
 * the same fields in the same order and width as its writing partner. Heights, weights and much of
 * each tree are rounded to fewer bits, so a terrain comes back nearly, not exactly, the same.
 */
using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>
/// The file format of terrains: four letters and a version, followed by compressed data with the size, heights, layers and their weights,
/// details and trees.
/// </summary>
static class TerrainFile
{
    /// <summary>
    /// Stored as a single byte and compared for equality, so a change to the order or width of a
    /// field needs a new number, and files with the old one are then refused.
    /// </summary>
    const int version = 1;

    /// <summary>An area leaves a fifth of itself. Only a small and even land may leave much less.</summary>
    const int mostTimesSmaller = 100, alwaysAllowed = 4 << 20;

    static ReadOnlySpan<byte> Mark => "LAND"u8;

    public static void Write(TerrainData data, Stream to)
    {
        to.Write(Mark);
        to.WriteByte(version);
        // The compressed data is complete only once the writer and this stream are disposed at the
        // end of the method. The caller's stream stays open.
        using var packed = new BrotliStream(to, CompressionLevel.Fastest, leaveOpen: true);
        using var writer = new BinaryWriter(packed, Encoding.UTF8);
        Write(writer, data.Size);
        WriteHeights(writer, data.Heights);

        writer.Write(data.Layers.Count);
        foreach (var layer in data.Layers)
        {
            writer.Write(layer.Name);
            Write(writer, layer.Colour);
        }
        WriteWeights(writer, data.Weights);

        writer.Write(data.Details.Count);
        foreach (var detail in data.Details)
        {
            Write(writer, detail.Prototype);
            WriteExtent(writer, detail.Counts);
            writer.Write(All(detail.Counts));
        }

        writer.Write(data.TreePrototypes.Count);
        foreach (var tree in data.TreePrototypes)
        {
            writer.Write(tree.Model);
            writer.Write(tree.TrunkRadius);
            writer.Write(tree.TrunkHeight);
            writer.Write(tree.BendFactor);
        }
        writer.Write(data.Trees.Count);
        // The position is stored relative to the size, which is why the size comes first in the
        // file.
        foreach (var tree in data.Trees) Write(writer, tree, data.Size);
    }

    public static TerrainData Read(Stream from)
    {
        Span<byte> head = stackalloc byte[5];
        from.ReadExactly(head);
        if (!head[..4].SequenceEqual(Mark)) throw new InvalidDataException("This is no terrain file");
        if (head[4] != version) throw new InvalidDataException($"This terrain file has version {head[4]}, not {version}: make it anew");

        using var reader = new BinaryReader(Unpack(from), Encoding.UTF8);
        var data = new TerrainData { Size = ReadVector(reader), Heights = ReadHeights(reader) };

        for (int left = reader.ReadInt32(); left > 0; left--) data.Layers.Add(new(reader.ReadString(), ReadColour(reader)));
        ReadWeights(reader, data);

        for (int left = reader.ReadInt32(); left > 0; left--)
        {
            var prototype = ReadDetail(reader);
            var (rows, columns) = (ReadExtent(reader), ReadExtent(reader));
            byte[] bytes = ReadBytes(reader, (long)rows * columns);
            var counts = new byte[rows, columns];
            bytes.CopyTo(All(counts));
            data.Details.Add(new DetailLayer { Prototype = prototype, Counts = counts });
        }

        for (int left = reader.ReadInt32(); left > 0; left--)
            data.TreePrototypes.Add(new(reader.ReadString(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()));
        ReadTrees(reader, data);
        return data;
    }

    /// <summary>All of it at once, so that it is known how many numbers there are before any memory is taken for them.</summary>
    static MemoryStream Unpack(Stream from)
    {
        // The limit is a hundred times the packed length, but at least 4 MiB: 10,000 bytes may
        // become 4,194,304, and 1,000,000 may become 100,000,000. Length needs a seekable stream.
        long most = Math.Max(alwaysAllowed, from.Length * mostTimesSmaller);
        using var packed = new BrotliStream(from, CompressionMode.Decompress, leaveOpen: true);
        var all = new MemoryStream();
        byte[] part = new byte[1 << 16];
        for (int read; (read = packed.Read(part)) > 0;)
        {
            all.Write(part, 0, read);
            if (all.Length > most) throw new InvalidDataException("This terrain file is too large");
        }
        all.Position = 0;
        return all;
    }

    /// <summary>Writes the difference to the previous height, the low bytes after the high ones, because that compresses best.</summary>
    static void WriteHeights(BinaryWriter writer, float[,] heights)
    {
        WriteExtent(writer, heights);
        var (high, low) = (new byte[heights.Length], new byte[heights.Length]);
        ushort before = 0;
        var all = All(heights);
        for (int i = 0; i < all.Length; i++)
        {
            ushort height = (ushort)MathF.Round(Math.Clamp(all[i], 0, 1) * ushort.MaxValue);
            // The difference can need 17 bits, but wrapping it to 16 loses nothing because the
            // reader's sum wraps too: from 0 to 65,535 the step is -1, and 0 - 1 is 65,535 again.
            int step = (short)(height - before);
            // A step of 3 becomes 6 and -3 becomes 5, so the high byte is 0 for steps from -128 to
            // 127.
            uint folded = (uint)(step << 1 ^ step >> 31); // zigzag encoding: small differences become small numbers, whatever their sign
            (high[i], low[i]) = ((byte)(folded >> 8), (byte)folded);
            before = height;
        }
        writer.Write(high);
        writer.Write(low);
    }

    static float[,] ReadHeights(BinaryReader reader)
    {
        var (rows, columns) = (ReadExtent(reader), ReadExtent(reader));
        long count = (long)rows * columns;
        var (high, low) = (ReadBytes(reader, count), ReadBytes(reader, count));
        var heights = new float[rows, columns];
        ushort height = 0;
        var all = All(heights);
        for (int i = 0; i < all.Length; i++)
        {
            int folded = high[i] << 8 | low[i];
            // Undoes the zigzag and adds the step modulo 65,536: 5 gives 2 ^ -1 = -3, and 6 gives
            // 3.
            height += (ushort)(folded >> 1 ^ -(folded & 1));
            all[i] = height / (float)ushort.MaxValue;
        }
        return heights;
    }

    /// <summary>Writes one layer after another.</summary>
    static void WriteWeights(BinaryWriter writer, float[,,] weights)
    {
        WriteExtent(writer, weights);
        int layers = weights.GetLength(2);
        var all = All(weights);
        var bytes = new byte[weights.Length];
        // In memory the weights of a cell lie side by side, so a layer is picked out in strides:
        // with 3 layers, layer 1 takes the values 1, 4, 7 and so on. Each weight shrinks to a
        // byte, 0.5 to 128.
        for (int layer = 0, to = 0; layer < layers; layer++)
            for (int i = layer; i < all.Length; i += layers) bytes[to++] = (byte)MathF.Round(Math.Clamp(all[i], 0, 1) * byte.MaxValue);
        writer.Write(bytes);
    }

    static void ReadWeights(BinaryReader reader, TerrainData data)
    {
        var (rows, columns, layers) = (ReadExtent(reader), ReadExtent(reader), ReadExtent(reader));
        // The product is taken as a long because three 16-bit extents can exceed an int. The bytes
        // are handed over as stored, one layer after another.
        data.UnpackWeightsLater(new(ReadBytes(reader, (long)rows * columns * layers), rows, columns, layers));
    }

    /// <summary>
    /// X and Z become 16-bit fractions of the terrain's size, a step of about 0.015 on 1,000 units,
    /// while Y keeps its full precision. The prototype must be below 256, and the tint's alpha is
    /// not stored.
    /// </summary>
    static void Write(BinaryWriter writer, TreeInstance tree, Vector3 size)
    {
        writer.Write((byte)tree.Prototype);
        writer.Write((ushort)MathF.Round(Math.Clamp(tree.Position.X / size.X, 0, 1) * ushort.MaxValue));
        writer.Write((ushort)MathF.Round(Math.Clamp(tree.Position.Z / size.Z, 0, 1) * ushort.MaxValue));
        writer.Write(tree.Position.Y);
        writer.Write((Half)tree.Heading);
        writer.Write((Half)tree.Width);
        writer.Write((Half)tree.Height);
        writer.Write((Half)tree.Tint.R);
        writer.Write((Half)tree.Tint.G);
        writer.Write((Half)tree.Tint.B);
    }

    static void ReadTrees(BinaryReader reader, TerrainData data)
    {
        // 1 for the prototype, 2 + 2 for X and Z, 4 for Y and 6 × 2 for the halves. It must change
        // together with Write and ReadTree.
        const int bytesOfOne = 21;
        int count = reader.ReadInt32();
        using var trees = new BinaryReader(new MemoryStream(ReadBytes(reader, (long)count * bytesOfOne)));
        for (int i = 0; i < count; i++) data.Trees.Add(ReadTree(trees, data.Size));
    }

    static TreeInstance ReadTree(BinaryReader reader, Vector3 size)
    {
        int prototype = reader.ReadByte();
        float x = reader.ReadUInt16() / (float)ushort.MaxValue * size.X, z = reader.ReadUInt16() / (float)ushort.MaxValue * size.Z;
        return new(prototype, new(x, reader.ReadSingle(), z), (float)reader.ReadHalf(), (float)reader.ReadHalf(), (float)reader.ReadHalf(),
                   new((float)reader.ReadHalf(), (float)reader.ReadHalf(), (float)reader.ReadHalf()));
    }

    static void Write(BinaryWriter writer, DetailPrototype detail)
    {
        writer.Write(detail.Look);
        writer.Write(detail.UsesMesh);
        writer.Write((byte)detail.RenderMode);
        writer.Write(detail.MinWidth);
        writer.Write(detail.MaxWidth);
        writer.Write(detail.MinHeight);
        writer.Write(detail.MaxHeight);
        writer.Write(detail.NoiseSpread);
        writer.Write(detail.BendFactor);
        Write(writer, detail.Healthy);
        Write(writer, detail.Dry);
    }

    /// <summary>
    /// An object initialiser assigns in the written order, so these lines must keep the order of
    /// the fields in Write.
    /// </summary>
    static DetailPrototype ReadDetail(BinaryReader reader) => new()
    {
        Look = reader.ReadString(),
        UsesMesh = reader.ReadBoolean(),
        RenderMode = (DetailLook)reader.ReadByte(),
        MinWidth = reader.ReadSingle(),
        MaxWidth = reader.ReadSingle(),
        MinHeight = reader.ReadSingle(),
        MaxHeight = reader.ReadSingle(),
        NoiseSpread = reader.ReadSingle(),
        BendFactor = reader.ReadSingle(),
        Healthy = ReadColour(reader),
        Dry = ReadColour(reader),
    };

    static void Write(BinaryWriter writer, Vector3 v)
    {
        writer.Write(v.X);
        writer.Write(v.Y);
        writer.Write(v.Z);
    }

    static Vector3 ReadVector(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    static void Write(BinaryWriter writer, Colour c)
    {
        writer.Write(c.R);
        writer.Write(c.G);
        writer.Write(c.B);
        writer.Write(c.A);
    }

    static Colour ReadColour(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    static void WriteExtent(BinaryWriter writer, Array map)
    {
        // Two bytes for each direction, so no side may exceed 65,535. The rank is not stored; the
        // reader knows it from the kind of map.
        for (int i = 0; i < map.Rank; i++) writer.Write((ushort)map.GetLength(i));
    }

    static int ReadExtent(BinaryReader reader) => reader.ReadUInt16();

    static byte[] ReadBytes(BinaryReader reader, long count)
    {
        // Comparing with what is left before the array is created keeps a false count from taking
        // memory. This works because Unpack supplies a stream that knows its length.
        if (count < 0 || count > reader.BaseStream.Length - reader.BaseStream.Position) throw new InvalidDataException("This terrain file has fewer numbers than it says");

        var bytes = new byte[count];
        reader.BaseStream.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>All values of a grid, row by row.</summary>
    static Span<T> All<T>(T[,] map) => map.Length == 0 ? [] : MemoryMarshal.CreateSpan(ref map[0, 0], map.Length);
    /// <summary>
    /// A multidimensional array is one block in which the last index runs fastest, so a span from
    /// its first element covers it. An empty array has no first element, and indexing it would
    /// throw.
    /// </summary>
    internal static Span<T> All<T>(T[,,] map) => map.Length == 0 ? [] : MemoryMarshal.CreateSpan(ref map[0, 0, 0], map.Length);
}
