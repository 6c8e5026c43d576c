using System.Numerics;

namespace Engine;

/// <summary>Calculates the distance of every pixel from the edge of a shape. Partly covered pixels tell where the edge runs.</summary>
public sealed class DistanceField
{
    const float unreached = 1_000_000;

    /// <summary>Alpha is the share outside the shape. dX and dY point to the nearest known pixel at the edge.</summary>
    struct Pixel
    {
        public float alpha, distance;
        public int dX, dY;
    }

    readonly int width, height;
    readonly Pixel[,] pixels;

    DistanceField(float[,] source)
    {
        (width, height) = (source.GetLength(0), source.GetLength(1));
        pixels = new Pixel[width, height];
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++) pixels[x, y].alpha = Math.Clamp(1 - source[x, y], 0, 1);
    }

    /// <summary>The source is [x, y]: 0 is outside, 1 is inside. The distances are in pixels, and 0 outside.</summary>
    public static float[,] Generate(float[,] source)
    {
        var field = new DistanceField(source);
        field.MeasureEdges();
        field.Sweep(1);
        field.Sweep(-1);

        var distances = new float[field.width, field.height];
        for (int x = 0; x < field.width; x++)
            for (int y = 0; y < field.height; y++) distances[x, y] = field.pixels[x, y].distance;
        return distances;
    }

    void MeasureEdges()
    {
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
            {
                ref var pixel = ref pixels[x, y];
                pixel.distance = pixel.alpha switch
                {
                    0 => unreached,
                    1 => 0,
                    _ => ApproximateEdgeDelta(EdgeGradient(x, y), pixel.alpha),
                };
            }
    }

    Vector2 EdgeGradient(int x, int y)
    {
        if (x == 0 || y == 0 || x == width - 1 || y == height - 1) return Vector2.Zero;

        float rising = Across(1, 1), falling = Across(1, -1);
        return new(rising + falling + MathF.Sqrt(2) * Across(1, 0), rising - falling + MathF.Sqrt(2) * Across(0, 1));

        float Across(int dx, int dy) => pixels[x + dx, y + dy].alpha - pixels[x - dx, y - dy].alpha;
    }

    /// <summary>The distance from a pixel's centre to a straight edge with this direction that covers this share of the pixel.</summary>
    static float ApproximateEdgeDelta(Vector2 facing, float a)
    {
        if (facing.X == 0 || facing.Y == 0) return 0.5f - a;

        facing = Vector2.Abs(facing) / facing.Length();
        float most = MathF.Max(facing.X, facing.Y), least = MathF.Min(facing.X, facing.Y), corner = 0.5f * least / most;
        if (a < corner) return 0.5f * (most + least) - MathF.Sqrt(2 * most * least * a);
        if (a < 1 - corner) return (0.5f - a) * most;
        return MathF.Sqrt(2 * most * least * (1 - a)) - 0.5f * (most + least);
    }

    /// <summary>Passes over all rows, up (1) or down (-1). Each pixel takes the best distance of its neighbours.</summary>
    void Sweep(int way)
    {
        int firstX = way > 0 ? 0 : width - 1, lastX = width - 1 - firstX;
        for (int y = way > 0 ? 1 : height - 2; y >= 0 && y < height; y += way)
        {
            for (int x = firstX; x >= 0 && x < width; x += way)
            {
                if (pixels[x, y].distance <= 0) continue;

                UpdateDistance(x, y, -way, 0);
                UpdateDistance(x, y, -way, -way);
                UpdateDistance(x, y, 0, -way);
                UpdateDistance(x, y, way, -way);
            }
            for (int x = lastX - way; x >= 0 && x < width; x -= way)
                if (pixels[x, y].distance > 0) UpdateDistance(x, y, way, 0);
        }
    }

    /// <summary>Checks whether the nearest edge of a neighbour is the nearest one for this pixel too.</summary>
    void UpdateDistance(int x, int y, int oX, int oY)
    {
        if (x + oX < 0 || x + oX >= width) return;

        var neighbour = pixels[x + oX, y + oY];
        int dX = neighbour.dX - oX, dY = neighbour.dY - oY;
        float alpha = pixels[x - dX, y - dY].alpha;
        if (dX == 0 && dY == 0 || alpha == 0) return;

        ref var pixel = ref pixels[x, y];
        float distance = MathF.Sqrt(dX * dX + dY * dY) + ApproximateEdgeDelta(new(dX, dY), alpha);
        if (distance < pixel.distance) (pixel.distance, pixel.dX, pixel.dY) = (distance, dX, dY);
    }
}
