namespace Modeller.Sounds;

/// <summary>Chances that follow from a name: the same name always rolls the same numbers.</summary>
sealed class Dice
{
    ulong state = 14695981039346656037;

    public Dice(string name)
    {
        foreach (char letter in name) state = (state ^ letter) * 1099511628211;
    }

    /// <summary>From 0 to 1.</summary>
    public double Next()
    {
        state += 0x9E3779B97F4A7C15;
        ulong z = state;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return ((z ^ (z >> 31)) >> 11) * (1.0 / (1UL << 53));
    }

    public double Next(double from, double to) => from + (to - from) * Next();

    /// <summary>From -1 to 1.</summary>
    public double Either() => Next() * 2 - 1;

    /// <summary>Mostly near 0, seldom far away.</summary>
    public double Bell() => (Next() + Next() + Next() + Next() - 2) * 1.7320508;

    /// <summary>A random time until the next of several events per second.</summary>
    public double Wait(double timesPerSecond) => -SteadyMath.Log2(1 - Next() * 0.999) * 0.6931471805599453 / timesPerSecond;

    public int Below(int count) => (int)(Next() * count);

    public T Pick<T>(IReadOnlyList<T> list) => list[Below(list.Count)];
}
