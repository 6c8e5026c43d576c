namespace Engine;

/// <summary>
/// One texture for all that the interface shows, so that it is drawn in one go. Each sprite is made at its exact size in pixels when
/// it is first asked for, its colours multiplied by their opacity.
/// </summary>
sealed class SpriteSheet
{
    const int side = 2048, gap = 1, columnWidth = 8;

    /// <summary>What a sprite is made from: the kind of shape or a picture's name, and up to three sizes in pixels.</summary>
    public readonly record struct Key(string Kind, int A, int B = 0, int C = 0);

    readonly Dictionary<Key, Sheet> sprites = [];

    /// <summary>How far down each column is taken.</summary>
    readonly int[] taken = new int[side / columnWidth];

    public Texture Texture { get; } = new(side, side, new Rgba[side * side]);

    /// <summary>Counts how often it was full and began anew. What was drawn before is wrong then.</summary>
    public int Beginnings { get; private set; }

    public bool TryGet(Key key, out Sheet sprite) => sprites.TryGetValue(key, out sprite);

    /// <summary>A shape in white, its opacity worked out for the middle of each pixel; y goes down.</summary>
    public Sheet Shape(Key key, int width, int height, Func<float, float, float> opacity)
    {
        var pixels = new Rgba[width * height];
        for (int row = 0; row < height; row++)
            for (int column = 0; column < width; column++)
            {
                byte a = (byte)(Math.Clamp(opacity(column + 0.5f, row + 0.5f), 0, 1) * 255 + 0.5f);
                pixels[row * width + column] = new(a, a, a, a);
            }
        return Put(key, width, height, pixels);
    }

    public Sheet Put(Key key, int width, int height, Rgba[] pixels)
    {
        if (width + gap * 2 > side || height + gap * 2 > side) return default;
        if (FindRoom(width + gap * 2, height + gap * 2) is not var (x, y))
        {
            BeginAnew();
            (x, y) = (0, 0);
        }
        taken.AsSpan(x / columnWidth, ColumnsFor(width + gap * 2)).Fill(y + height + gap);

        int left = x + gap, top = y + gap;
        for (int row = 0; row < height; row++) pixels.AsSpan(row * width, width).CopyTo(Texture.Pixels.AsSpan((top + row) * side + left));
        Texture.Changed(top, height);
        return sprites[key] = new(new((float)left / side, (float)top / side, (float)width / side, (float)height / side), width, height);
    }

    public void BeginAnew()
    {
        Array.Clear(Texture.Pixels!);
        Texture.Changed();
        sprites.Clear();
        Array.Clear(taken);
        Beginnings++;
    }

    static int ColumnsFor(int width) => (width + columnWidth - 1) / columnWidth;

    /// <summary>As far up as possible. Null if the sheet is full.</summary>
    (int X, int Y)? FindRoom(int width, int height)
    {
        (int X, int Y)? best = null;
        int columns = ColumnsFor(width);
        for (int column = 0; column + columns <= taken.Length; column++)
        {
            int y = 0;
            foreach (int below in taken.AsSpan(column, columns)) y = Math.Max(y, below);
            if (y + height <= side && (best is null || y < best.Value.Y)) best = (column * columnWidth, y);
        }
        return best;
    }

    /// <summary>A place on the texture, and its size in pixels.</summary>
    public readonly record struct Sheet(Rect Uv, int Width, int Height)
    {
        public const float Pixel = 1f / side;
    }
}
