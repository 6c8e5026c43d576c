/*
 * Turns coordinates into repeatable numbers without keeping any state, so the same seed and
 * coordinates give the same result. The smooth methods first multiply the coordinates by the
 * frequency, so a higher frequency packs the pattern more tightly. SingleValue and SingleCubic
 * then fetch the values around the position from ValCoord3D and blend them along x, then y, then
 * z. White noise skips the blending and takes a single value.
 */
namespace Engine;

// Value noise from -1 to 1: the random values at the points of the grid, interpolated linearly, cubically or not at all.
public static partial class Noise
{
    // Cubic interpolation exceeds the values by up to a half along each axis.
    const float CUBIC_2D_BOUNDING = 1 / (1.5f * 1.5f), CUBIC_3D_BOUNDING = 1 / (1.5f * 1.5f * 1.5f);

    public static float GetValue(float x, float y, float frequency, int seed) => SingleValue(seed, x * frequency, y * frequency, NoiseQuality.Medium);

    public static float GetValue(float x, float y, float z, float frequency, int seed) =>
        SingleValue(seed, x * frequency, y * frequency, z * frequency, NoiseQuality.Medium);

    /// <summary>
    /// Takes no seed and uses 0, so calls differ only by position and frequency.
    /// </summary>
    public static float GetCubic(float x, float y, float frequency) => SingleCubic(0, x * frequency, y * frequency);
    public static float GetCubic(float x, float y, float z, float frequency, int seed) => SingleCubic(seed, x * frequency, y * frequency, z * frequency);

    // White noise is independent for any two different points.
    public static float GetWhiteNoise(float x, float y, int seed) => ValCoord2D(seed, FloatCast2Int(x), FloatCast2Int(y));
    public static float GetWhiteNoise(float x, float y, float z, int seed) => ValCoord3D(seed, FloatCast2Int(x), FloatCast2Int(y), FloatCast2Int(z));

    public static float GetWhiteNoise(float x, float y, float z, float w, int seed) =>
        ValCoord4D(seed, FloatCast2Int(x), FloatCast2Int(y), FloatCast2Int(z), FloatCast2Int(w));

    /// <summary>
    /// Takes the integers as they are, without the conversion by FloatCast2Int.
    /// </summary>
    public static float GetWhiteNoiseInt(int x, int y, int seed) => ValCoord2D(seed, x, y);
    public static float GetWhiteNoiseInt(int x, int y, int z, int seed) => ValCoord3D(seed, x, y, z);
    public static float GetWhiteNoiseInt(int x, int y, int z, int w, int seed) => ValCoord4D(seed, x, y, z, w);

    static float SingleValue(int seed, float x, float y, NoiseQuality interp) => ValueSheet(seed, x, y, 0, interp);

    /// <summary>
    /// Blends the two layers on either side of z, so each result rests on eight values.
    /// </summary>
    static float SingleValue(int seed, float x, float y, float z, NoiseQuality interp)
    {
        var (z0, _, zs) = CellOf(z, interp);
        return Lerp(ValueSheet(seed, x, y, z0, interp), ValueSheet(seed, x, y, z0 + 1, interp), zs);
    }

    /// <summary>One layer of the three-dimensional grid. The two-dimensional noise is layer 0.</summary>
    static float ValueSheet(int seed, float x, float y, int sheet, NoiseQuality interp)
    {
        var (x0, _, xs) = CellOf(x, interp);
        var (y0, _, ys) = CellOf(y, interp);
        return Lerp(Row(y0), Row(y0 + 1), ys);

        float Row(int row) => Lerp(ValCoord3D(seed, x0, row, sheet), ValCoord3D(seed, x0 + 1, row, sheet), xs);
    }

    /// <summary>
    /// Blends 16 values, four in each of four rows; with z it is four such layers, thus 64 values.
    /// </summary>
    static float SingleCubic(int seed, float x, float y) => CubicSheet(seed, x, y, 0) * CUBIC_2D_BOUNDING;

    static float SingleCubic(int seed, float x, float y, float z)
    {
        // The four layers lie around z, two on each side: z = 2.25 takes layers 1 to 4 and blends
        // between 2 and 3 with the fraction 0.25.
        int z1 = FastFloor(z);
        return CubicLerp(Sheet(z1 - 1), Sheet(z1), Sheet(z1 + 1), Sheet(z1 + 2), z - z1) * CUBIC_3D_BOUNDING;

        float Sheet(int sheet) => CubicSheet(seed, x, y, sheet);
    }

    static float CubicSheet(int seed, float x, float y, int sheet)
    {
        int x1 = FastFloor(x), y1 = FastFloor(y);
        return CubicLerp(Row(y1 - 1), Row(y1), Row(y1 + 1), Row(y1 + 2), y - y1);

        float Row(int row) => CubicLerp(Value(x1 - 1, row), Value(x1, row), Value(x1 + 1, row), Value(x1 + 2, row), x - x1);
        float Value(int column, int row) => ValCoord3D(seed, column, row, sheet);
    }
}
