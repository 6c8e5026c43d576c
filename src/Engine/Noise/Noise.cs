namespace Engine;

/// <summary>
/// Noise that depends only on coordinates and a seed. This part contains what all types share: the grid of integers and the random values
/// at its points. Overflows in integer products are intended.
/// </summary>
public static partial class Noise
{
    const int X_PRIME = 1619, Y_PRIME = 31337, Z_PRIME = 6971, W_PRIME = 1013, HashMultiplier = 60493;
    const float ValueScale = 1f / 2147483648f;

    /// <summary>Simple noise for general use: a smooth value from 0 to 1, with a wavelength of about one unit.</summary>
    public static float At(float x, float y) => Math.Clamp(0.5f + 0.5f * SinglePerlin2D(1, x, y, NoiseQuality.High), 0, 1);

    /// <summary>Negative integers are rounded down by one more.</summary>
    static int FastFloor(float f) => f < 0 ? (int)f - 1 : (int)f;

    static int FastRound(float f) => (int)(f >= 0 ? f + 0.5f : f - 0.5f);

    static float Lerp(float a, float b, float t) => a + t * (b - a);

    static float InterpHermiteFunc(float t) => t * t * (3 - 2 * t);

    static float InterpQuinticFunc(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    /// <summary>Interpolates between b and c, with a and d as outer points.</summary>
    static float CubicLerp(float a, float b, float c, float d, float t)
    {
        float p = d - c - (a - b);
        return t * t * t * p + t * t * (a - b - p) + t * (c - a) + b;
    }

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

    static int FloatCast2Int(float f)
    {
        long bits = BitConverter.DoubleToInt64Bits(f);
        return (int)bits ^ (int)(bits >> 32);
    }

    static int Scramble(int seed, int x, int y, int z, int w)
    {
        int n = seed ^ x * X_PRIME ^ y * Y_PRIME ^ z * Z_PRIME ^ w * W_PRIME;
        return n * n * n * HashMultiplier;
    }

    static int Hash2D(int seed, int x, int y) => Hash4D(seed, x, y, 0, 0);
    static int Hash3D(int seed, int x, int y, int z) => Hash4D(seed, x, y, z, 0);

    static int Hash4D(int seed, int x, int y, int z, int w)
    {
        int hash = Scramble(seed, x, y, z, w);
        return hash ^ hash >> 13;
    }

    // The random value at a point of the grid, from -1 to 1.
    static float ValCoord2D(int seed, int x, int y) => ValCoord4D(seed, x, y, 0, 0);
    static float ValCoord3D(int seed, int x, int y, int z) => ValCoord4D(seed, x, y, z, 0);
    static float ValCoord4D(int seed, int x, int y, int z, int w) => Scramble(seed, x, y, z, w) * ValueScale;

    /// <summary>The height at an offset from a point of the grid, from the gradient at that point.</summary>
    static float GradCoord2D(int seed, int x, int y, float xd, float yd)
    {
        var slope = GRAD_2D[Hash2D(seed, x, y) & 7];
        return slope.x * xd + slope.y * yd;
    }

    static float GradCoord3D(int seed, int x, int y, int z, float xd, float yd, float zd)
    {
        var slope = GRAD_3D[Hash3D(seed, x, y, z) & 15];
        return slope.x * xd + slope.y * yd + slope.z * zd;
    }
}
