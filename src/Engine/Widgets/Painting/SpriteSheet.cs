namespace Engine;

/// <summary>
/// One texture for all that the interface shows, so that it is drawn in one go. Each sprite is made at its exact size in pixels when
/// it is first asked for, its colours multiplied by their opacity.
/// </summary>
sealed class SpriteSheet
{
    const int side = 2048, gap = 1;

    /// <summary>What a sprite is made from: the kind of shape or a picture's name, and up to three sizes in pixels.</summary>
    public readonly record struct Key(string Kind, int A, int B = 0, int C = 0);

    readonly Dictionary<Key, Sheet> sprites = [];
    int x, y, rowHeight;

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
        if (x + width + gap > side) (x, y, rowHeight) = (0, y + rowHeight, 0);
        if (y + height + gap > side) BeginAnew();

        int left = x + gap, top = y + gap;
        for (int row = 0; row < height; row++) pixels.AsSpan(row * width, width).CopyTo(Texture.Pixels.AsSpan((top + row) * side + left));
        Texture.Changed(top, height);
        (x, rowHeight) = (x + width + gap, Math.Max(rowHeight, height + gap));
        return sprites[key] = new(new((float)left / side, (float)top / side, (float)width / side, (float)height / side), width, height);
    }

    public void BeginAnew()
    {
        Array.Clear(Texture.Pixels!);
        Texture.Changed();
        sprites.Clear();
        (x, y, rowHeight) = (0, 0, 0);
        Beginnings++;
    }

    /// <summary>A place on the texture, and its size in pixels.</summary>
    public readonly record struct Sheet(Rect Uv, int Width, int Height)
    {
        public const float Pixel = 1f / side;
    }
}
