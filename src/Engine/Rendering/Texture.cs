using System.Buffers.Binary;

namespace Engine;

/// <summary>A picture for the graphics card: a file, or pixels made by code.</summary>
public class Texture : IFromContent<Texture>
{
    static readonly Shared<string, Texture> files = new(ReadHead);

    /// <summary>These rows changed since that version, until somebody asks.</summary>
    int changesFrom, firstRow, pastRow;
    bool wasAsked = true;

    public string Name { get; init; } = "";
    public int Width { get; protected set; }
    public int Height { get; protected set; }

    /// <summary>The file it comes from, if it is not made by code.</summary>
    public string? File { get; private init; }

    /// <summary>Row by row from the top, each colour already weighed by its opacity.</summary>
    public Rgba[]? Pixels { get; private init; }

    /// <summary>Beyond its edge it begins anew. Otherwise the edge goes on.</summary>
    public bool Repeats { get; init; }

    /// <summary>Counts the changes, so that the card knows when to take it anew.</summary>
    public int Version { get; private set; }

    static readonly PerGame<Texture> softDot = new(() => MakeRound("Soft dot", distance => Smooth(1.08f - distance * 1.08f)), lasting: true);
    static readonly PerGame<Texture> bubble = new(() => MakeRound("Bubble", distance => (0.07f + 0.93f * MathF.Pow(distance, 7)) * Smooth((1 - distance) * 12)),
        lasting: true);

    /// <summary>White, and softer toward its edge.</summary>
    public static Texture SoftDot => softDot.Value;

    /// <summary>White too, but only its edge can be seen well.</summary>
    public static Texture Bubble => bubble.Value;

    protected Texture() { }

    public Texture(int width, int height, Rgba[] pixels) => (Width, Height, Pixels) = (width, height, pixels);

    /// <summary>The bytes of a picture file. Only for what has its pixels at hand.</summary>
    public byte[] ToPng() => PngFile.Write(Width, Height, Pixels);

    /// <summary>Its own or its file's. What a camera draws into has none.</summary>
    public Rgba[]? ReadPixels() => Pixels ?? (File is null ? null : PngFile.At(File).Pixels);

    /// <summary>The pixels were written to.</summary>
    public void Changed() => (changesFrom, wasAsked) = (++Version, true);

    /// <summary>Only these rows were written to.</summary>
    public void Changed(int row, int count)
    {
        if (wasAsked) (changesFrom, firstRow, pastRow, wasAsked) = (Version, row, row + count, false);
        else (firstRow, pastRow) = (Math.Min(firstRow, row), Math.Max(pastRow, row + count));
        Version++;
    }

    /// <summary>What whoever has an older version must take anew. Null if that may be all of it.</summary>
    public (int First, int Count)? RowsChangedSince(int version)
    {
        wasAsked = true;
        return version >= changesFrom ? (firstRow, pastRow - firstRow) : null;
    }

    /// <summary>A picture below content/made. A missing one is told and is null.</summary>
    public static Texture? At(string path)
    {
        string file = RunningGame.Current.Setup.Content.FullPath($"made/{path}.png");
        if (System.IO.File.Exists(file)) return files[file];

        Log.Error($"There is no content/made/{path}.png");
        return null;
    }

    /// <summary>How much is seen at each distance from the middle; 1 is the edge.</summary>
    static Texture MakeRound(string name, Func<float, float> seenAt)
    {
        const int side = 64;
        var pixels = new Rgba[side * side];
        for (int i = 0; i < pixels.Length; i++)
        {
            float x = (i % side + 0.5f) / side * 2 - 1, y = (i / side + 0.5f) / side * 2 - 1;
            byte share = (byte)(seenAt(MathF.Sqrt(x * x + y * y)) * 255);
            pixels[i] = new(share, share, share, share);
        }
        return new Texture(side, side, pixels) { Name = name };
    }

    static float Smooth(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }

    static Texture ReadHead(string file)
    {
        // The size stands right behind the signature, as the first thing of every .png.
        Span<byte> head = stackalloc byte[24];
        using (var stream = System.IO.File.OpenRead(file)) stream.ReadExactly(head);
        return new Texture
        {
            Name = Path.GetFileNameWithoutExtension(file),
            File = file,
            Width = BinaryPrimitives.ReadInt32BigEndian(head[16..]),
            Height = BinaryPrimitives.ReadInt32BigEndian(head[20..]),
        };
    }

    static string IFromContent<Texture>.Wanted => "the path of a picture in content/made";

    static bool IFromContent<Texture>.TryRead(ContentNode node, out Texture value) => (value = At(node.Text)!) is not null;
}
