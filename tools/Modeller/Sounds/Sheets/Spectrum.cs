namespace Modeller.Sounds;

/// <summary>How strong each pitch is in a short stretch of sound.</summary>
static class Spectrum
{
    /// <summary>The size is a power of two; the result has half as many values, evenly spread from 0 to half the sample rate.</summary>
    public static double[] Of(float[] samples, int start, int size)
    {
        var values = new Complex[size];
        for (int i = 0; i < size; i++)
            if (start + i >= 0 && start + i < samples.Length) values[Mirrored(i, size)] = samples[start + i] * (0.5 - 0.5 * Math.Cos(2 * Math.PI * i / size));

        for (int length = 2; length <= size; length *= 2)
            for (int k = 0; k < length / 2; k++)
            {
                var turn = Complex.FromPolarCoordinates(1, -2 * Math.PI * k / length);
                for (int i = k; i < size; i += length)
                {
                    var other = values[i + length / 2] * turn;
                    (values[i], values[i + length / 2]) = (values[i] + other, values[i] - other);
                }
            }
        return [.. values.Take(size / 2).Select(value => value.Magnitude * 4 / size)];
    }

    /// <summary>The place with the bits of its number in reverse order.</summary>
    static int Mirrored(int i, int size)
    {
        int mirrored = 0;
        for (int bit = 1; bit < size; bit *= 2) mirrored = mirrored * 2 + ((i & bit) != 0 ? 1 : 0);
        return mirrored;
    }
}
