using System.Numerics;

namespace Modeller.Icons;

/// <summary>Pixels whose colour is already multiplied by their alpha, so that layers simply add up.</summary>
sealed class Picture(int width, int height)
{
    public readonly int Width = width, Height = height;
    public readonly Vector4[] Pixels = new Vector4[width * height];

    public Vector4 this[int x, int y]
    {
        get => Pixels[y * Width + x];
        set => Pixels[y * Width + x] = value;
    }

    /// <summary>Writes a picture without see-through parts.</summary>
    public void Save(string path) =>
        PngFile.Write(path, Width, Height, [.. Pixels.SelectMany(pixel => new[] { Byte(pixel.X), Byte(pixel.Y), Byte(pixel.Z), byte.MaxValue })]);

    public static byte Byte(float value) => (byte)(Math.Clamp(value, 0, 1) * 255 + .5f);
}
