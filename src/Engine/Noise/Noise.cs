namespace Engine;

/// <summary>
/// Noise that depends only on coordinates and a seed. This part contains what all types share: the grid of integers and the random values
/// at its points. Overflows in integer products are intended.
/// </summary>
public static partial class Noise
{
    const int X_PRIME = 1619, Y_PRIME = 31337, Z_PRIME = 6971, W_PRIME = 1013, hashMultiplier = 60493;

    /// <summary>Simple noise for general use: a smooth value from 0 to 1, with a wavelength of about one unit.</summary>
    public static float At(float x, float y) => Math.Clamp(0.5f + 0.5f * SinglePerlin2D(1, x, y, NoiseQuality.High), 0, 1);

    /// <summary>Negative integers are rounded down by one more.</summary>
    static int FastFloor(float f) => f < 0 ? (int)f - 1 : (int)f;

    static float Lerp(float a, float b, float t) => a + t * (b - a);

    static float InterpHermiteFunc(float t) => t * t * (3 - 2 * t);

    static float InterpQuinticFunc(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    /// <summary>The cell of a coordinate, the offset inside it, and the weight of the cell's far end.</summary>
    static (int Low, float Offset, float Weight) CellOf(float coordinate, NoiseQuality interp)
    {
        int low = FastFloor(coordinate);
        float offset = coordinate - low;
        return (low, offset, interp switch
        {
            NoiseQuality.Medium => InterpHermiteFunc(offset),
            NoiseQuality.High => InterpQuinticFunc(offset),
            _ => offset,
        });
    }

    static int Scramble(int seed, int x, int y, int z, int w)
    {
        int n = seed ^ x * X_PRIME ^ y * Y_PRIME ^ z * Z_PRIME ^ w * W_PRIME;
        return n * n * n * hashMultiplier;
    }

    static int Hash2D(int seed, int x, int y) => Hash4D(seed, x, y, 0, 0);

    static int Hash4D(int seed, int x, int y, int z, int w)
    {
        int hash = Scramble(seed, x, y, z, w);
        return hash ^ hash >> 13;
    }

    /// <summary>The height at an offset from a point of the grid, from the gradient at that point.</summary>
    static float GradCoord2D(int seed, int x, int y, float xd, float yd)
    {
        var slope = GRAD_2D[Hash2D(seed, x, y) & 7];
        return slope.x * xd + slope.y * yd;
    }
}
