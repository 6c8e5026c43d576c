using System.Buffers.Binary;

namespace Engine;

/// <summary>A picture for the graphics card: a file, or pixels made by code.</summary>
public class Texture : IFromContent<Texture>
{
    static readonly Shared<string, Texture> files = new(ReadHead);

    public string Name { get; init; } = "";
    public int Width { get; protected set; }
    public int Height { get; protected set; }

    /// <summary>The file it comes from, if it is not made by code.</summary>
    public string? File { get; private init; }

    /// <summary>Row by row from the top.</summary>
    public Rgba[]? Pixels { get; private init; }

    /// <summary>Counts the changes, so that the card knows when to take it anew.</summary>
    public int Version { get; private set; }

    protected Texture() { }

    public Texture(int width, int height, Rgba[] pixels) => (Width, Height, Pixels) = (width, height, pixels);

    /// <summary>The pixels were written to.</summary>
    public void Changed() => Version++;

    /// <summary>A picture below content/made. A missing one is told and is null.</summary>
    public static Texture? At(string path)
    {
        string file = RunningGame.Current.Setup.Content.FullPath($"made/{path}.png");
        if (System.IO.File.Exists(file)) return files[file];

        Log.Error($"There is no content/made/{path}.png");
        return null;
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
