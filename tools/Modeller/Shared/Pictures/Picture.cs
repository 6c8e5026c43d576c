using System.IO.Compression;

namespace Modeller;

/// <summary>Pixels from the top left, with colours as seen on a screen. Alpha is 1 where something was drawn.</summary>
sealed class Picture(int width, int height)
{
    readonly Vector4[] pixels = new Vector4[width * height];

    public int Width => width;
    public int Height => height;
    public ref Vector4 this[int x, int y] => ref pixels[y * width + x];

    public void Fill(Vector3 colour) => Array.Fill(pixels, new(colour, 1));

    /// <summary>Half as wide and high, each pixel the middle of four.</summary>
    public Picture Halved()
    {
        var half = new Picture(width / 2, height / 2);
        for (int y = 0; y < half.Height; y++)
            for (int x = 0; x < half.Width; x++)
                half[x, y] = Middle(this[x * 2, y * 2], this[x * 2 + 1, y * 2], this[x * 2, y * 2 + 1], this[x * 2 + 1, y * 2 + 1]);
        return half;
    }

    static Vector4 Middle(Vector4 a, Vector4 b, Vector4 c, Vector4 d)
    {
        float alpha = (a.W + b.W + c.W + d.W) / 4;
        return alpha == 0 ? default : ((a * a.W + b * b.W + c * c.W + d * d.W) / (4 * alpha)) with { W = alpha };
    }

    public void Put(Picture other, int left, int top)
    {
        for (int y = 0; y < other.Height; y++)
            for (int x = 0; x < other.Width; x++)
                if (left + x < width && top + y < height)
                    this[left + x, top + y] = Vector4.Lerp(this[left + x, top + y], other[x, y] with { W = 1 }, other[x, y].W);
    }

    public void SavePng(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.WriteAllBytes(path, ToPng());
    }

    public byte[] ToPng() => PngFile.Write(width, height, [.. Enumerable.Range(0, height).SelectMany(Row)], CompressionLevel.Optimal);

    // The first byte says that each value is the difference to the pixel on the left.
    byte[] Row(int y)
    {
        byte[] row = new byte[1 + width * 4], before = new byte[4];
        row[0] = 1;
        for (int x = 0; x < width; x++)
            for (int channel = 0; channel < 4; channel++)
            {
                byte value = (byte)(Math.Clamp(this[x, y][channel], 0, 1) * 255 + .5f);
                row[1 + x * 4 + channel] = (byte)(value - before[channel]);
                before[channel] = value;
            }
        return row;
    }
}
