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

    Rgba[] Resized(Place from, int width, int height)
    {
        var (stride, pixels) = PngFile.At(picture);
        var result = new Rgba[width * height];
        float stepX = (float)from.Width / width, stepY = (float)from.Height / height;
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++) result[y * width + x] = Mean(x * stepX, y * stepY, (x + 1) * stepX, (y + 1) * stepY);
        return result;

        Rgba Mean(float x0, float y0, float x1, float y1)
        {
            float r = 0, g = 0, b = 0, a = 0, all = 0;
            for (int y = (int)y0; y < Math.Min(y1, from.Height); y++)
                for (int x = (int)x0; x < Math.Min(x1, from.Width); x++)
                {
                    float share = (MathF.Min(x + 1, x1) - MathF.Max(x, x0)) * (MathF.Min(y + 1, y1) - MathF.Max(y, y0));
                    var pixel = pixels[(from.Y + y) * stride + from.X + x];
                    float opacity = pixel.A / 255f * share;
                    (r, g, b, a, all) = (r + pixel.R * opacity, g + pixel.G * opacity, b + pixel.B * opacity, a + opacity, all + share);
                }
            return all <= 0 ? default : new((byte)(r / all + 0.5f), (byte)(g / all + 0.5f), (byte)(b / all + 0.5f), (byte)(a / all * 255 + 0.5f));
        }
    }

    static int Whole(ContentNode? node) => (int)(node?.Number ?? 0);
}
