namespace Modeller;

/// <summary>Finds the nearest triangle for each pixel of a view. X and y run from the top left, z is the distance.</summary>
sealed class Raster(int width, int height)
{
    readonly float[] depth = Filled(width * height);

    public int Width => width;
    public int Height => height;
    public float this[int x, int y] => depth[y * width + x];

    static float[] Filled(int count)
    {
        float[] depth = new float[count];
        Array.Fill(depth, float.MaxValue);
        return depth;
    }

    /// <summary>Calls back for each pixel where the triangle is in front, with the shares of its corners.</summary>
    public void Draw(Vector3 a, Vector3 b, Vector3 c, Action<int, int, Vector3>? draw = null)
    {
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (MathF.Abs(area) < 1e-9f || a.Z <= 0 || b.Z <= 0 || c.Z <= 0) return;

        int left = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))), right = Math.Min(width - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)) + 1);
        int top = Math.Max(0, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y))), bottom = Math.Min(height - 1, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) + 1);
        for (int y = top; y <= bottom; y++)
            for (int x = left; x <= right; x++)
            {
                float px = x + .5f, py = y + .5f;
                float shareB = ((px - a.X) * (c.Y - a.Y) - (py - a.Y) * (c.X - a.X)) / area,
                    shareC = ((b.X - a.X) * (py - a.Y) - (b.Y - a.Y) * (px - a.X)) / area;
                float shareA = 1 - shareB - shareC;
                if (shareA < 0 || shareB < 0 || shareC < 0) continue;

                float distance = 1 / (shareA / a.Z + shareB / b.Z + shareC / c.Z);
                if (distance >= depth[y * width + x]) continue;
                depth[y * width + x] = distance;
                draw?.Invoke(x, y, new Vector3(shareA / a.Z, shareB / b.Z, shareC / c.Z) * distance);
            }
    }
}
