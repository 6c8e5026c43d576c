using System.Buffers.Binary;

namespace Engine;

/// <summary>A texture from a file or from pixels made by code.</summary>
public partial class Texture : IFromContent<Texture>
{
    static readonly Shared<string, Texture> files = new(ReadHead);

    /// <summary>The version since which changes are collected, and the range of changed rows.</summary>
    int changesFrom, firstRow, pastRow;
    bool wasAsked = true;

    public string Name { get; init; } = "";
    public int Width { get; protected set; }
    public int Height { get; protected set; }

    /// <summary>The path of its file. Null if it was made by code.</summary>
    public string? File { get; private init; }

    /// <summary>Row by row from the top, with premultiplied alpha.</summary>
    public Rgba[]? Pixels { get; private init; }

    /// <summary>True if it repeats beyond its edges. Otherwise the pixels at the edge are extended.</summary>
    public bool Repeats { get; init; }

    /// <summary>Increases with every change, so that it is uploaded again.</summary>
    public int Version { get; private set; }

    static readonly PerGame<Texture> softDot = new(() => MakeRound("Soft dot", distance => Numbers.Soft(1.08f - distance * 1.08f)), lasting: true);
    static readonly PerGame<Texture> bubble = new(() => MakeRound("Bubble", distance => (0.07f + 0.93f * MathF.Pow(distance, 7)) * Numbers.Soft((1 - distance) * 12)),
        lasting: true);

    /// <summary>A white dot with a soft edge.</summary>
    public static Texture SoftDot => softDot.Value;

    /// <summary>A white ring with a faint inside.</summary>
    public static Texture Bubble => bubble.Value;

    protected Texture() { }

    public Texture(int width, int height, Rgba[] pixels)
    {
        Width = width;
        Height = height;
        Pixels = pixels;
    }

    /// <summary>Creates a .png file. It needs a texture whose pixels are in memory.</summary>
    public byte[] ToPng() => PngFile.Write(Width, Height, Pixels);

    /// <summary>Call it after the pixels were changed.</summary>
    public void Changed()
    {
        changesFrom = ++Version;
        wasAsked = true;
    }

    /// <summary>Call it after only these rows were changed.</summary>
    public void Changed(int row, int count)
    {
        if (wasAsked)
        {
            changesFrom = Version;
            firstRow = row;
            pastRow = row + count;
            wasAsked = false;
        }
        else (firstRow, pastRow) = (Math.Min(firstRow, row), Math.Max(pastRow, row + count));
        Version++;
    }

    /// <summary>The rows that have changed since a version. Null if it may be all of them.</summary>
    public (int First, int Count)? RowsChangedSince(int version)
    {
        wasAsked = true;
        return version >= changesFrom ? (firstRow, pastRow - firstRow) : null;
    }

    /// <summary>Loads a picture from content/made. A missing or damaged one is logged and returns null.</summary>
    public static Texture? At(string path)
    {
        string file = RunningGame.Current.Setup.Content.FullPath($"made/{path}.png");
        try
        {
            if (System.IO.File.Exists(file)) return files[file];
            Log.Error($"There is no content/made/{path}.png");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"content/made/{path}.png cannot be read: {e.Message}");
        }
        return null;
    }

    /// <summary>Creates a round texture. The function returns the opacity for a distance from the centre; 1 is the edge.</summary>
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

    static Texture ReadHead(string file)
    {
        // In a .png file the size follows directly after the signature.
        Span<byte> head = stackalloc byte[24];
        using (var stream = System.IO.File.OpenRead(file)) stream.ReadExactly(head);
        if (!head[1..].StartsWith("PNG"u8)) throw new InvalidDataException("it is no .png file");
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
