/*
 * Holds the tables, hashing helpers and interpolation behind the noise, along with Perlin noise
 * and the perturbation of coordinates. Perlin2D and Perlin3D sum octaves of single samples; a 3D
 * sample blends the gradients at the eight corners of a grid cell. GradientPerturb instead blends
 * a direction from the corners and pushes the caller's coordinates along it, to be used before
 * sampling another noise. Randomness comes from hashing the seed with grid coordinates, so the
 * only state here is read-only tables.
 */
using System.Collections.Immutable;

namespace Engine;

public static partial class Noise
{
    /// <summary>
    /// This is 1 / 2^31, which brings an int into the range from -1 to 1.
    /// </summary>
    const float valueScale = 1f / 2147483648f;

    /// <summary>The directions to the twelve edges of a cube. Four are repeated to get sixteen.</summary>
    static readonly ImmutableArray<Float3> GRAD_3D =
    [
        new(1, 1, 0), new(-1, 1, 0), new(1, -1, 0), new(-1, -1, 0),
        new(1, 0, 1), new(-1, 0, 1), new(1, 0, -1), new(-1, 0, -1),
        new(0, 1, 1), new(0, -1, 1), new(0, 1, -1), new(0, -1, -1),
        new(1, 1, 0), new(0, -1, 1), new(-1, 1, 0), new(0, -1, -1),
    ];

    /// <summary>
    /// Three fixed directions, cellDirections - 4 computed ones and a last fixed one make exactly
    /// cellDirections entries, as the mask in DirectionAt requires.
    /// </summary>
    static readonly ImmutableArray<Float3> CELL_3D =
    [
        new(-0.7292737f, -0.66184396f, 0.17355819f), new(0.7902921f, -0.5480887f, -0.2739291f), new(0.7217579f, 0.62262124f, -0.3023381f),
        .. AroundSphere(cellDirections - 4),
        new(0.44844192f, -0.84528923f, 0.29049253f),
    ];

    /// <summary>
    /// The cast cuts towards zero, so halves are rounded away from zero: 2.5 gives 3 and -2.5 gives
    /// -3.
    /// </summary>
    static int FastRound(float f) => (int)(f >= 0 ? f + 0.5f : f - 0.5f);

    /// <summary>Interpolates between b and c, with a and d as outer points.</summary>
    static float CubicLerp(float a, float b, float c, float d, float t)
    {
        float p = d - c - (a - b);
        // At t = 0 just b remains, and at t = 1 the terms cancel to c, so neighbouring pieces meet
        // without a jump.
        return t * t * t * p + t * t * (a - b - p) + t * (c - a) + b;
    }

    /// <summary>
    /// Mixes bits for hashing and doesn't round. The float is widened to a double, whose two halves
    /// are combined: 1 gives 1072693248.
    /// </summary>
    static int FloatCast2Int(float f)
    {
        long bits = BitConverter.DoubleToInt64Bits(f);
        return (int)bits ^ (int)(bits >> 32);
    }

    // The random value at a point of the grid, from -1 to 1.
    static float ValCoord2D(int seed, int x, int y) => ValCoord4D(seed, x, y, 0, 0);
    /// <summary>
    /// Fewer dimensions are a slice of the 4D values with the rest at 0, so all share one hash.
    /// </summary>
    static float ValCoord3D(int seed, int x, int y, int z) => ValCoord4D(seed, x, y, z, 0);
    static float ValCoord4D(int seed, int x, int y, int z, int w) => Scramble(seed, x, y, z, w) * valueScale;

    static float GradCoord3D(int seed, int x, int y, int z, float xd, float yd, float zd)
    {
        // The mask gives an index from 0 to 15 even for a negative hash, matching the sixteen
        // entries of the table.
        var slope = GRAD_3D[Hash3D(seed, x, y, z) & 15];
        return slope.x * xd + slope.y * yd + slope.z * zd;
    }

    /// <summary>Each octave adds a value from 0 to its amplitude.</summary>
    public static float Perlin2D(float x, float y, float amplitude, float frequency, int octaves, float lacunarity, float gain, int seed,
        FractalType fractalType, NoiseQuality interp)
    {
        float sum = 0;
        (x, y) = (x * frequency, y * frequency);
        for (int octave = 1; octave <= octaves; octave++)
        {
            // Octaves count from 1, so the first uses seed + 1. Separate seeds keep the octaves
            // from repeating one pattern at different sizes.
            float n = SinglePerlin2D(seed + octave, x, y, interp);
            sum += amplitude * fractalType switch
            {
                FractalType.FBM => 0.5f + 0.5f * n,
                FractalType.Billow => MathF.Abs(n),
                FractalType.RigidMulti => 1 - MathF.Abs(n),
                _ => 0,
            };
            (x, y, amplitude) = (x * lacunarity, y * lacunarity, amplitude * gain);
        }
        return sum;
    }

    /// <summary>Each octave adds a value from minus its amplitude to its amplitude.</summary>
    public static float Perlin3D(float x, float y, float z, float amplitude, float frequency, int octaves, float lacunarity, float gain, int seed,
        FractalType fractalType, NoiseQuality interp)
    {
        float sum = 0;
        (x, y, z) = (x * frequency, y * frequency, z * frequency);
        for (int octave = 1; octave <= octaves; octave++)
        {
            // SignedOctave folds differently from Perlin2D: for n = 0.25, Billow gives -0.5 and
            // RigidMulti -0.75.
            sum += amplitude * SignedOctave(SinglePerlin3D(seed + octave, x, y, z, interp), fractalType);
            (x, y, z, amplitude) = (x * lacunarity, y * lacunarity, z * lacunarity, amplitude * gain);
        }
        return sum;
    }

    static float SinglePerlin3D(int seed, float x, float y, float z, NoiseQuality interp)
    {
        var (x0, xd, xs) = CellOf(x, interp);
        var (y0, yd, ys) = CellOf(y, interp);
        var (z0, zd, zs) = CellOf(z, interp);
        // Blends along x within a row, then along y within a sheet, then along z.
        return Lerp(Sheet(0), Sheet(1), zs);

        float Sheet(int k) => Lerp(Row(0, k), Row(1, k), ys);
        float Row(int j, int k) => Lerp(Corner(0, j, k), Corner(1, j, k), xs);
        // The gradient needs the offset from its own corner, so a corner one step further on gets
        // xd - 1.
        float Corner(int i, int j, int k) => GradCoord3D(seed, x0 + i, y0 + j, z0 + k, xd - i, yd - j, zd - k);
    }

    /// <summary>
    /// Overwrites the caller's coordinates with the moved ones.
    /// </summary>
    public static void GradientPerturb(ref float x, ref float y, float frequency, int seed) =>
        SingleGradientPerturb(seed, gradientPerturbAmp, frequency, ref x, ref y, NoiseQuality.Medium);

    public static void GradientPerturb(ref float x, ref float y, ref float z, float frequency, int seed) =>
        SingleGradientPerturb(seed, gradientPerturbAmp, frequency, ref x, ref y, ref z, NoiseQuality.Medium);

    static int Hash3D(int seed, int x, int y, int z) => Hash4D(seed, x, y, z, 0);

    public static void GradientPerturbFractal(ref float x, ref float y, ref float z, float frequency, int seed, int octaves, float lacunarity, float gain)
    {
        float amplitude = gradientPerturbAmp;
        // At least one octave runs, even for 0 or less. Each starts from the place that the
        // previous one has moved, so their order matters.
        for (int octave = 0; octave < Math.Max(1, octaves); octave++, frequency *= lacunarity, amplitude *= gain)
            SingleGradientPerturb(seed + octave, amplitude, frequency, ref x, ref y, ref z, NoiseQuality.Medium);
    }

    static void SingleGradientPerturb(int seed, float perturbAmp, float frequency, ref float x, ref float y, ref float z, NoiseQuality interp)
    {
        // The offset within the cell is ignored, because whole directions are blended here and not
        // slopes.
        var (x0, _, xs) = CellOf(x * frequency, interp);
        var (y0, _, ys) = CellOf(y * frequency, interp);
        var (z0, _, zs) = CellOf(z * frequency, interp);
        var push = Sheet(z0).Toward(Sheet(z0 + 1), zs);
        (x, y, z) = (x + push.x * perturbAmp, y + push.y * perturbAmp, z + push.z * perturbAmp);

        Float3 Sheet(int sheet) => Row(y0, sheet).Toward(Row(y0 + 1, sheet), ys);
        Float3 Row(int row, int sheet) => DirectionAt(seed, x0, row, sheet).Toward(DirectionAt(seed, x0 + 1, row, sheet), xs);
    }

    /// <summary>
    /// The subtraction comes before the mask. This needs a power of two as cellDirections, or some
    /// entries would never be chosen.
    /// </summary>
    static Float3 DirectionAt(int seed, int x, int y, int z) => CELL_3D[Hash3D(seed, x, y, z) & cellDirections - 1];

    readonly record struct Float3(float x, float y, float z)
    {
        /// <summary>
        /// Blends in a straight line, so the result can be shorter than both ends; opposite
        /// directions cancel out halfway.
        /// </summary>
        public Float3 Toward(Float3 other, float t) => new(Lerp(x, other.x, t), Lerp(y, other.y, t), Lerp(z, other.z, t));
    }

    /// <summary>Points on a spiral from pole to pole.</summary>
    static IEnumerable<Float3> AroundSphere(int count) => AroundCircle(count).Select((around, i) =>
    {
        // Heights lie in the middle of equal slices: a count of 4 gives 0.75, 0.25, -0.25 and
        // -0.75. The radius puts the points of a unit circle on the unit sphere.
        float height = 1 - (2 * i + 1f) / count, radius = MathF.Sqrt(1 - height * height);
        return new Float3(around.x * radius, height, around.y * radius);
    });
}
