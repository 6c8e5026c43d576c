using System.Globalization;

namespace Modeller;

static class Colours
{
    /// <summary>Reads #RRGGBB as numbers from 0 to 1.</summary>
    public static Vector3 Parse(string text)
    {
        int rgb = int.Parse(text.TrimStart('#'), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return new Vector3(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255) / 255;
    }

    /// <summary>Files hold colours in proportion to their light, not as screens show them.</summary>
    public static Vector3 ToLight(Vector3 colour) => new(ToLight(colour.X), ToLight(colour.Y), ToLight(colour.Z));

    static float ToLight(float value) => MathF.Pow(Math.Clamp(value, 0, 1), 2.2f);
}
