using System.Numerics;

namespace Modeller.Icons;

/// <summary>Pixels whose colour is already multiplied by their alpha, so that layers simply add up.</summary>
sealed class Picture(int width, int height)
{
    readonly Vector4[] pixels = new Vector4[width * height];

    public int Width => width;
    public int Height => height;

    public ref Vector4 this[int x, int y] => ref pixels[y * width + x];

    /// <summary>Fills the picture from a colour for each pixel.</summary>
    public static Picture Of(int width, int height, Func<int, int, Vector4> colour)
    {
        var picture = new Picture(width, height);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++) picture[x, y] = colour(x, y);
        return picture;
    }

    /// <summary>Lays another picture over this one.</summary>
    public void Put(Picture other, int left, int top)
    {
        for (int y = 0; y < other.Height; y++)
            for (int x = 0; x < other.Width; x++)
                if (left + x >= 0 && left + x < width && top + y >= 0 && top + y < height) this[left + x, top + y] = this[left + x, top + y] * (1 - other[x, y].W) + other[x, y];
    }

    /// <summary>A part of the picture at another size, each pixel the middle of what it covers.</summary>
    public Picture Part(Spot spot, int toWidth, int toHeight) => Of(toWidth, toHeight, (x, y) =>
    {
        int fromX = x * spot.W / toWidth, fromY = y * spot.H / toHeight, toX = Math.Max(fromX + 1, (x + 1) * spot.W / toWidth), toY = Math.Max(fromY + 1, (y + 1) * spot.H / toHeight);
        var sum = Vector4.Zero;
        for (int v = fromY; v < toY; v++)
            for (int u = fromX; u < toX; u++) sum += this[spot.X + u, spot.Y + v];
        return sum / ((toX - fromX) * (toY - fromY));
    });

    /// <summary>Writes a file, in which colours are not multiplied by their alpha.</summary>
    public void Save(string path)
    {
        var bytes = new byte[width * height * 4];
        for (int i = 0; i < pixels.Length; i++)
        {
            var pixel = pixels[i];
            if (pixel.W <= 0) continue;

            for (int channel = 0; channel < 3; channel++) bytes[i * 4 + channel] = Byte(pixel[channel] / pixel.W);
            bytes[i * 4 + 3] = Byte(pixel.W);
        }
        PngFile.Write(path, width, height, bytes);
    }

    static byte Byte(float value) => (byte)(Math.Clamp(value, 0, 1) * 255 + .5f);
}
