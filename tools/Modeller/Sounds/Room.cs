namespace Modeller.Sounds;

/// <summary>The echo of a place: eight delays with feedback. High frequencies fade faster, as in air and leaves.</summary>
sealed class Room : IEffect
{
    const int count = 8;
    const double lowestEchoHertz = 180;

    static readonly double[] milliseconds = [23.1, 29.7, 34.3, 41.9, 47.3, 53.9, 61.1, 68.3];

    readonly double[][] delays = new double[count][];
    readonly int[] places = new int[count];
    readonly double[] gains = new double[count], dull = new double[count], now = new double[count];
    readonly double share, softness, lowStep;
    double lowLeft, lowRight;

    /// <summary>The volume of the echo, its length, and how fast high frequencies fade (0 to 1).</summary>
    public Room(double share, double seconds, double softness, int rate)
    {
        (this.share, this.softness) = (share, softness);
        lowStep = 2 * Math.PI * lowestEchoHertz / rate;
        double size = 0.5 + Math.Clamp(seconds, 0.3, 2.5) / 3;
        for (int i = 0; i < count; i++)
        {
            delays[i] = new double[(int)(milliseconds[i] * size * rate / 1000) | 1];
            gains[i] = SteadyMath.Fading(seconds / delays[i].Length, rate);
        }
    }

    public (double Left, double Right) Pass(double left, double right)
    {
        lowLeft += lowStep * (left - lowLeft);
        lowRight += lowStep * (right - lowRight);
        for (int i = 0; i < count; i++)
        {
            dull[i] += (1 - softness) * (delays[i][places[i]] - dull[i]);
            now[i] = dull[i] * gains[i];
        }
        double echoLeft = now[0] + now[2] - now[4] + now[6], echoRight = now[1] - now[3] + now[5] + now[7];

        Mix();
        for (int i = 0; i < count; i++)
        {
            delays[i][places[i]] = now[i] * 0.35355339 + (i % 2 == 0 ? left - lowLeft : right - lowRight);
            if (++places[i] == delays[i].Length) places[i] = 0;
        }
        return (left + echoLeft * share, right + echoRight * share);
    }

    /// <summary>Distributes each delay to all others without changing the total volume.</summary>
    void Mix()
    {
        for (int half = 1; half < count; half *= 2)
            for (int i = 0; i < count; i++)
            {
                if ((i & half) != 0) continue;

                (now[i], now[i | half]) = (now[i] + now[i | half], now[i] - now[i | half]);
            }
    }
}
