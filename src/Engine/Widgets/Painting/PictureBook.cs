using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>The pictures of the interface by name: icons, signs, animals. They are in content/made/ui.</summary>
sealed partial class PictureBook
{
    const int rowsInBand = 80;

    public readonly record struct Place(int X, int Y, int Width, int Height);

    static readonly Shared<(string Folder, DateTime Written), PictureBook> read = new(key => new PictureBook(key.Folder));

    readonly Dictionary<string, Place> places = [];
    readonly string picture;

    public static PictureBook Of(ContentFolder content)
    {
        string folder = content.FullPath("made/ui");
        return read[(folder, File.GetLastWriteTimeUtc(Path.Combine(folder, "atlas.json")))];
    }

    PictureBook(string folder)
    {
        picture = Path.Combine(folder, "atlas.png");
        string list = Path.Combine(folder, "atlas.json");
        if (!File.Exists(list)) return;

        foreach (var (name, place) in ContentNode.Parse(list, File.ReadAllText(list)).Fields)
            places[name] = new(Whole(place["x"]), Whole(place["y"]), Whole(place["w"]), Whole(place["h"]));
    }

    /// <summary>Reads the pictures before one is drawn, and returns their number.</summary>
    public int Open()
    {
        if (places.Count > 0) PngFile.At(picture);
        return places.Count;
    }

    public bool Has(string name) => places.ContainsKey(name);

    public float AspectOf(string name) => places.TryGetValue(name, out var place) ? (float)place.Width / place.Height : 1;

    /// <summary>The original size of a picture.</summary>
    public (int Width, int Height) SizeOf(string name) => (places[name].Width, places[name].Height);

    /// <summary>Scales a picture. Each pixel is the mean of the pixels it covers, weighted by their opacity.</summary>
    public void DrawScaled(string name, int width, int height, SpriteSheet.Area to) => Resize(places[name], width, height, to);

    /// <summary>Scales a picture to cover a rectangle, and crops what is outside.</summary>
    public void DrawCovering(string name, int width, int height, SpriteSheet.Area to)
    {
        var whole = places[name];
        int wide = Math.Min(whole.Width, whole.Height * width / height), high = Math.Min(whole.Height, whole.Width * height / width);
        Resize(new(whole.X + (whole.Width - wide) / 2, whole.Y + (whole.Height - high) / 2, wide, high), width, height, to);
    }

    /// <summary>A page waits for its background when it opens for the first time, so all processors help with a large picture.</summary>
    void Resize(Place from, int width, int height, SpriteSheet.Area to)
    {
        var source = PngFile.At(picture);
        if (height <= rowsInBand || width <= rowsInBand) ResizeRows(0, height);
        else Parallel.For(0, (height + rowsInBand - 1) / rowsInBand, band => ResizeRows(band * rowsInBand, Math.Min(height, (band + 1) * rowsInBand)));

        void ResizeRows(int first, int past) => Resize(source.Pixels, source.Width, from, width, height, first, past, to);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Resize(Rgba[] source, int stride, Place from, int width, int height, int firstRow, int pastRow, SpriteSheet.Area to)
    {
        float stepX = (float)from.Width / width, stepY = (float)from.Height / height;
        Vector4[] line = new Vector4[width], sums = new Vector4[width];
        int lineIs = -1;
        for (int row = firstRow; row < pastRow; row++)
        {
            float top = row * stepY, bottom = (row + 1) * stepY;
            Array.Clear(sums);
            for (int y = (int)top; y < bottom && y < from.Height; y++)
            {
                if (y != lineIs) ReadLine(source.AsSpan((from.Y + y) * stride + from.X, from.Width), stepX, line);
                lineIs = y;
                float share = Covered(y, top, bottom) / (stepX * stepY);
                for (int column = 0; column < width; column++) sums[column] += line[column] * share;
            }
            var result = to.Row(row, width);
            for (int column = 0; column < width; column++)
            {
                var mean = sums[column] + new Vector4(0.5f);
                result[column] = new((byte)mean.X, (byte)mean.Y, (byte)mean.Z, (byte)mean.W);
            }
        }
    }

    /// <summary>Scales one line of a picture. Scaling both directions at once would have to weight each pixel several times.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void ReadLine(ReadOnlySpan<Rgba> line, float step, Vector4[] to)
    {
        for (int column = 0; column < to.Length; column++)
        {
            float left = column * step, right = (column + 1) * step;
            Vector4 sum = default;
            for (int x = (int)left; x < right && x < line.Length; x++)
            {
                var pixel = line[x];
                if (pixel.A == 0) continue;

                var colour = Vector128.ConvertToSingle(Vector128.Create(pixel.R, pixel.G, pixel.B, 255)).AsVector4();
                sum += colour * (pixel.A / 255f * Covered(x, left, right));
            }
            to[column] = sum;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static float Covered(int point, float from, float to) => float.MinNative(point + 1, to) - float.MaxNative(point, from);

    static int Whole(ContentNode? node) => (int)(node?.Number ?? 0);
}
