namespace PexloGames;

/// <summary>A texture that cannot be changed. Two of them are equal only if they are the same object.</summary>
[ContentRecord]
public sealed class ReadOnlyTexture2D
{
    public Texture texture2D = null!;

    public ReadOnlyTexture2D() { }

    public ReadOnlyTexture2D(Texture texture2D) => this.texture2D = texture2D;

    /// <summary>False for render targets, whose pixels exist only on the graphics card.</summary>
    public bool IsReadable => texture2D.Pixels is not null || texture2D.File is not null;

    /// <summary>The number of mipmap levels down to a single pixel.</summary>
    public int MipmapCount => int.Log2(Math.Max(texture2D.Width, texture2D.Height)) + 1;

    public static implicit operator ReadOnlyTexture2D(Texture texture2D) => new(texture2D);

    public static bool operator ==(ReadOnlyTexture2D view, Texture? texture) => view.Equals(texture);
    public static bool operator !=(ReadOnlyTexture2D view, Texture? texture) => !view.Equals(texture);

    public override bool Equals(object? obj) => ReferenceEquals(texture2D, obj);
    public override int GetHashCode() => texture2D.GetHashCode();

    /// <summary>The origin is the lower left corner. Coordinates outside repeat or clamp as they do when the texture is drawn.</summary>
    public Colour GetPixel(int x, int y)
    {
        var pixels = texture2D.ReadPixels() ?? throw new InvalidOperationException($"{texture2D.Name} cannot be read");
        return pixels[(texture2D.Height - 1 - Within(y, texture2D.Height)) * texture2D.Width + Within(x, texture2D.Width)];

        int Within(int place, int size) => texture2D.Repeats ? (place % size + size) % size : Math.Clamp(place, 0, size - 1);
    }

    /// <summary>x and y run from 0 to 1 across the texture.</summary>
    public Colour GetPixelBilinear(float x, float y)
    {
        (x, y) = (x * texture2D.Width - 0.5f, y * texture2D.Height - 0.5f);
        int left = (int)MathF.Floor(x), low = (int)MathF.Floor(y);
        return Row(low).Toward(Row(low + 1), y - low);

        Colour Row(int row) => GetPixel(left, row).Toward(GetPixel(left + 1, row), x - left);
    }

    public Colour[] GetPixels(int miplevel = 0) =>
        GetPixels(0, 0, Math.Max(1, texture2D.Width >> miplevel), Math.Max(1, texture2D.Height >> miplevel), miplevel);

    /// <summary>Returns the pixels row by row from the lowest.</summary>
    public Colour[] GetPixels(int x, int y, int blockWidth, int blockHeight, int miplevel = 0) =>
        [.. from row in Enumerable.Range(y, blockHeight) from column in Enumerable.Range(x, blockWidth) select PixelOfLevel(column, row, miplevel)];

    public Rgba[] GetPixels32(int miplevel = 0) => Array.ConvertAll(GetPixels(miplevel), colour => (Rgba)colour);

    public byte[] GetRawTextureData() => [.. GetPixels32().SelectMany(pixel => (byte[])[pixel.R, pixel.G, pixel.B, pixel.A])];

    Colour PixelOfLevel(int x, int y, int level)
    {
        return level == 0 ? GetPixel(x, y) : Row(2 * y).Toward(Row(2 * y + 1), 0.5f);

        Colour Row(int row) => PixelOfLevel(2 * x, row, level - 1).Toward(PixelOfLevel(2 * x + 1, row, level - 1), 0.5f);
    }
}
