namespace Modeller.Sounds;

/// <summary>Separates a sound at one pitch into low, middle and high frequencies. It stays stable while that pitch changes.</summary>
struct BandFilter
{
    double first, second, step, damping, gain;

    public double Low, Band, High;

    public BandFilter(double hertz, double sharpness, int rate) : this() => Tune(hertz, sharpness, rate);

    public void Tune(double hertz, double sharpness, int rate)
    {
        step = SteadyMath.Tan(Math.Clamp(hertz, 10, rate * 0.45) / rate / 2);
        damping = 1 / sharpness;
        gain = 1 / (1 + step * (step + damping));
    }

    public void Pass(double sample)
    {
        double rest = sample - second, band = gain * first + step * gain * rest, low = second + step * band;
        first = 2 * band - first;
        second = 2 * low - second;
        Low = low;
        Band = band * damping;
        High = sample - damping * band - low;
    }
}
