using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Modeller.Icons;

/// <summary>Where a sprite lies in the atlas, and how it is stretched.</summary>
sealed record Sprite(int X, int Y, int W, int H)
{
    /// <summary>Pixels for one unit of the interface. None for a picture that simply fills its widget.</summary>
    public float? Scale { get; init; }

    /// <summary>Pixels at the left, top, right and bottom that are not stretched.</summary>
    public int[]? Borders { get; init; }

    /// <summary>Pixels at the left, top, right and bottom that lie outside the widget: shadows and frames.</summary>
    public int[]? Outside { get; init; }

    /// <summary>The borders grow and shrink with the shorter side, so that the ends stay half circles.</summary>
    public bool? Round { get; init; }

    /// <summary>Place of a second picture of the same size. It is added on top without the widget's colour: light, shadow and rims.</summary>
    public int[]? Light { get; init; }
}

/// <summary>Puts all pictures of the interface side by side into one, with a gap that keeps them apart when they are drawn small.</summary>
sealed class Atlas
{
    const int Width = 4096, Gap = 4;

    static readonly JsonSerializerOptions json = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
    };

    readonly SortedDictionary<string, Sprite> sprites = new(StringComparer.Ordinal);
    byte[] pixels = [];

    /// <summary>Each entry brings a name, one or two pictures, and the sprite without its place.</summary>
    public Atlas(IEnumerable<Entry> entries)
    {
        var all = entries.SelectMany(entry => entry.Pictures.Select((picture, i) => (entry, picture, isLight: i > 0)))
            .OrderByDescending(item => item.picture.Height).ThenBy(item => item.entry.Name, StringComparer.Ordinal).ToList();
        int x = 0, y = 0, row = 0;
        foreach (var (entry, picture, isLight) in all)
        {
            if (x + picture.Width + 2 * Gap > Width) (x, y, row) = (0, y + row, 0);
            row = Math.Max(row, picture.Height + 2 * Gap);
            Array.Resize(ref pixels, Math.Max(pixels.Length, (y + row) * Width * 4));
            Put(picture, x + Gap, y + Gap, isLight);
            sprites[entry.Name] = isLight
                ? sprites[entry.Name] with { Light = [x + Gap, y + Gap] }
                : entry.Sprite with { X = x + Gap, Y = y + Gap, W = picture.Width, H = picture.Height };
            x += picture.Width + 2 * Gap;
        }
    }

    public IReadOnlyDictionary<string, Sprite> Sprites => sprites;

    /// <summary>A pixel of the whole picture, multiplied by its alpha.</summary>
    public Vector4 Pixel(int x, int y)
    {
        int at = (y * Width + x) * 4;
        return new Vector4(pixels[at], pixels[at + 1], pixels[at + 2], 255) / 255 * (pixels[at + 3] / 255f);
    }

    /// <summary>Gives a sprite a second name.</summary>
    public void Name(string name, string sprite) =>
        sprites[name] = sprites.TryGetValue(sprite, out var found) ? found : throw new FormatException($"\"{name}\" is to look like \"{sprite}\", which is not there");

    public void Save(string folder)
    {
        Directory.CreateDirectory(folder);
        PngFile.Write(Path.Combine(folder, "atlas.png"), Width, pixels.Length / Width / 4, pixels);
        var lines = sprites.Select(sprite => $"  {JsonSerializer.Serialize(sprite.Key)}: {JsonSerializer.Serialize(sprite.Value, json)}");
        File.WriteAllText(Path.Combine(folder, "atlas.json"), $"{{\n{string.Join(",\n", lines)}\n}}\n");
    }

    /// <summary>The outermost pixels are repeated into the gap.</summary>
    void Put(Picture picture, int left, int top, bool isLight)
    {
        for (int y = -Gap; y < picture.Height + Gap; y++)
            for (int x = -Gap; x < picture.Width + Gap; x++)
            {
                var pixel = picture[Math.Clamp(x, 0, picture.Width - 1), Math.Clamp(y, 0, picture.Height - 1)];
                Write(pixel, isLight ? MathF.Max(pixel.X, MathF.Max(pixel.Y, pixel.Z)) : pixel.W, ((top + y) * Width + left + x) * 4);
            }
    }

    /// <summary>Files hold colours that are not yet multiplied by their alpha.</summary>
    void Write(Vector4 pixel, float alpha, int at)
    {
        if (alpha <= 0) return;

        for (int i = 0; i < 3; i++) pixels[at + i] = Picture.Byte(pixel[i] / alpha);
        pixels[at + 3] = Picture.Byte(alpha);
    }
}

/// <summary>A sprite on its way into the atlas.</summary>
sealed record Entry(string Name, Sprite Sprite, params Picture[] Pictures)
{
    public Entry(string name, Picture picture) : this(name, new Sprite(0, 0, 0, 0), picture) { }
}
