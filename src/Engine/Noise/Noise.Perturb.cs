namespace Engine;

// Domain warping: moves points by up to one unit per octave, neighbouring ones alike, so that straight lines become winding.
public static partial class Noise
{
    const float gradientPerturbAmp = 1;

    /// <summary>Each octave starts from the point that the previous one has moved. There is at least one.</summary>
    public static void GradientPerturbFractal(ref float x, ref float y, float frequency, int seed, int octaves, float lacunarity, float gain)
    {
        float amplitude = gradientPerturbAmp;
        for (int octave = 0; octave < Math.Max(1, octaves); octave++, frequency *= lacunarity, amplitude *= gain)
            SingleGradientPerturb(seed + octave, amplitude, frequency, ref x, ref y, NoiseQuality.Medium);
    }

    static void SingleGradientPerturb(int seed, float perturbAmp, float frequency, ref float x, ref float y, NoiseQuality interp)
    {
        var (x0, _, xs) = CellOf(x * frequency, interp);
        var (y0, _, ys) = CellOf(y * frequency, interp);
        var push = Row(y0).Toward(Row(y0 + 1), ys);
        (x, y) = (x + push.x * perturbAmp, y + push.y * perturbAmp);

        Float2 Row(int row) => DirectionAt(seed, x0, row).Toward(DirectionAt(seed, x0 + 1, row), xs);
    }

    static Float2 DirectionAt(int seed, int x, int y) => CELL_2D[Hash2D(seed, x, y) & cellDirections - 1];
}
