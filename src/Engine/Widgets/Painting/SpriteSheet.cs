namespace Engine;

/// <summary>
/// One texture for the whole interface, so that it can be drawn with few draw calls. Each sprite is created at its exact size in pixels
/// when it is used for the first time. Its alpha is premultiplied.
/// </summary>
sealed class SpriteSheet
{
    /// <summary>The largest size that every graphics card supports.</summary>
    const int largestSide = 8192;
    const int gap = 1, columnWidth = 8;

    /// <summary>The source of a sprite: the type of shape or the name of a picture, and up to three sizes in pixels.</summary>
    public readonly record struct Key(string Kind, int A, int B = 0, int C = 0);

    /// <summary>The place on the sheet into which a sprite is drawn. The stride is the distance from one row to the next.</summary>
    public readonly record struct Area(Rgba[] Pixels, int Start, int Stride)
    {
        public Span<Rgba> Row(int row, int width) => Pixels.AsSpan(Start + row * Stride, width);
    }

    readonly Dictionary<Key, Sheet> sprites = [];

    /// <summary>The height to which each column is used.</summary>
    int[] taken = [];
    int side;

    public SpriteSheet() => Take(2048);

    public Texture Texture { get; private set; } = null!;

    /// <summary>The size of a pixel as a share of the sheet.</summary>
    public float Pixel => 1f / side;

    /// <summary>Counts how often the sheet was full and was cleared. Everything drawn before that is invalid.</summary>
    public int Beginnings { get; private set; }

    public bool TryGet(Key key, out Sheet sprite) => sprites.TryGetValue(key, out sprite);

    /// <summary>
    /// Creates a white shape whose right half mirrors the left one. The function returns the opacity at the centre of each pixel, with y down.
    /// </summary>
    public Sheet Shape(Key key, int width, int height, Func<float, float, float> opacity) => Put(key, width, height, area =>
    {
        for (int row = 0; row < height; row++)
        {
            var pixels = area.Row(row, width);
            for (int column = 0; column < (width + 1) / 2; column++)
            {
                byte a = (byte)(Math.Clamp(opacity(column + 0.5f, row + 0.5f), 0, 1) * 255 + 0.5f);
                pixels[column] = pixels[width - 1 - column] = new(a, a, a, a);
            }
        }
    });

    /// <summary>Adds a sprite. It is drawn right where it stays, because the background of a page has some megabytes.</summary>
    public Sheet Put(Key key, int width, int height, Action<Area> draw)
    {
        while (Math.Max(width, height) + gap * 2 > side)
            if (!Grow()) return default;
        if (FindRoom(width + gap * 2, height + gap * 2) is not var (x, y))
        {
            BeginAnew();
            (x, y) = (0, 0);
        }
        taken.AsSpan(x / columnWidth, ColumnsFor(width + gap * 2)).Fill(y + height + gap);

        int left = x + gap, top = y + gap;
        draw(new(Texture.Pixels!, top * side + left, side));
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

    /// <summary>Enlarges the sheet if a screen needs more than fits. It is cleared, unless it has the largest size already.</summary>
    public bool Grow()
    {
        if (side == largestSide) return false;

        Take(side * 2);
        BeginAnew();
        return true;
    }

    void Take(int newSide)
    {
        side = newSide;
        taken = new int[side / columnWidth];
        Texture = new(side, side, new Rgba[side * side]);
    }

    static int ColumnsFor(int width) => (width + columnWidth - 1) / columnWidth;

    /// <summary>Finds the highest free place. Null if the sheet is full.</summary>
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

    /// <summary>The position of a sprite on the texture, and its size in pixels.</summary>
    public readonly record struct Sheet(Rect Uv, int Width, int Height);
}
