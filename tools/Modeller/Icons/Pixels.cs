namespace Modeller.Icons;

/// <summary>
/// Helpers for layers. Colours are multiplied by their alpha while painting, so that layers can be added; in a finished picture they are
/// not.
/// </summary>
static class Pixels
{
    public static Picture Paint(int width, int height, Func<int, int, Vector4> colour)
    {
        var picture = new Picture(width, height);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++) picture[x, y] = Divided(colour(x, y));
        return picture;
    }

    /// <summary>A part of a picture at another size, each pixel the middle of what it covers.</summary>
    public static Picture Scaled(this Picture picture, Spot part, int width, int height) => Paint(width, height, (x, y) =>
    {
        int fromX = x * part.W / width, toX = Math.Max(fromX + 1, (x + 1) * part.W / width);
        int fromY = y * part.H / height, toY = Math.Max(fromY + 1, (y + 1) * part.H / height);
        var sum = Vector4.Zero;
        for (int v = fromY; v < toY; v++)
            for (int u = fromX; u < toX; u++) sum += Multiplied(picture[part.X + u, part.Y + v]);
        return sum / ((toX - fromX) * (toY - fromY));
    });

    public static Vector4 Multiplied(Vector4 colour) => (colour * colour.W) with { W = colour.W };

    static Vector4 Divided(Vector4 colour) => colour.W <= 0 ? default : (colour / colour.W) with { W = colour.W };
}
