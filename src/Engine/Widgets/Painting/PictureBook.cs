using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The drawn pictures of the interface, by name: icons, signs, animals. They lie in content/made/ui.</summary>
sealed class PictureBook
{
    public readonly record struct Place(int X, int Y, int Width, int Height);

    static readonly Shared<(string Folder, DateTime Written), PictureBook> read = new(key => new PictureBook(key.Folder));

    readonly Dictionary<string, Place> places = [];
    readonly string picture;

    public static PictureBook Of(ContentFolder content)
    {
        string folder = content.FullPath("made/ui");
        return read[(folder, File.GetLastWriteTimeUtc(Path.Combine(folder, "atlas.json")))];
    }

    public IEnumerable<string> Names => places.Keys;

    PictureBook(string folder)
    {
        picture = Path.Combine(folder, "atlas.png");
        string list = Path.Combine(folder, "atlas.json");
        if (!File.Exists(list)) return;

        foreach (var (name, place) in ContentNode.Parse(list, File.ReadAllText(list)).Fields)
            places[name] = new(Whole(place["x"]), Whole(place["y"]), Whole(place["w"]), Whole(place["h"]));
    }

    public bool Has(string name) => places.ContainsKey(name);

    public float AspectOf(string name) => places.TryGetValue(name, out var place) ? (float)place.Width / place.Height : 1;

    /// <summary>The picture at a size of its own, each point the mean of what it covers, weighed by its opacity.</summary>
    public Rgba[] Scaled(string name, int width, int height) => Resized(places[name], width, height);

    /// <summary>The same, cut at two sides so that it fills a rectangle of another shape.</summary>
    public Rgba[] Covering(string name, int width, int height)
    {
        var whole = places[name];
        int wide = Math.Min(whole.Width, whole.Height * width / height), high = Math.Min(whole.Height, whole.Width * height / width);
        return Resized(new(whole.X + (whole.Width - wide) / 2, whole.Y + (whole.Height - high) / 2, wide, high), width, height);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // a page that opens for the first time waits for it
    Rgba[] Resized(Place from, int width, int height)
    {
        var (stride, pixels) = PngFile.At(picture);
        var result = new Rgba[width * height];
        float stepX = (float)from.Width / width, stepY = (float)from.Height / height;
        for (int row = 0; row < height; row++)
            for (int column = 0; column < width; column++)
            {
                float left = column * stepX, right = (column + 1) * stepX, top = row * stepY, bottom = (row + 1) * stepY, all = 0;
                Vector4 sum = default;
                for (int y = (int)top; y < bottom && y < from.Height; y++)
                    for (int x = (int)left; x < right && x < from.Width; x++)
                    {
                        float share = Covered(x, left, right) * Covered(y, top, bottom);
                        var pixel = pixels[(from.Y + y) * stride + from.X + x];
                        sum += new Vector4(pixel.R, pixel.G, pixel.B, 255) * (pixel.A / 255f * share);
                        all += share;
                    }
                if (all <= 0) continue;

                var mean = sum / all + new Vector4(0.5f);
                result[row * width + column] = new((byte)mean.X, (byte)mean.Y, (byte)mean.Z, (byte)mean.W);
            }
        return result;
    }

    static float Covered(int point, float from, float to) => float.MinNative(point + 1, to) - float.MaxNative(point, from);

    static int Whole(ContentNode? node) => (int)(node?.Number ?? 0);
}
