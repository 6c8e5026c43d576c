using System.Diagnostics;

static class Timing
{
    /// <summary>True if a bench has only to show that it works. It hurries then, and its figures mean nothing.</summary>
    public static bool IsTrial { get; set; }

    /// <summary>How often to do something.</summary>
    public static int Times(int usual, int inTrial = 1) => IsTrial ? inTrial : usual;

    public static double Milliseconds(Action step)
    {
        var watch = Stopwatch.StartNew();
        step();
        return watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>Microseconds and bytes of a step, the best of many rounds of so many steps.</summary>
    public static (double Micro, long Bytes) Best(Action step, int steps = 100)
    {
        steps = Times(steps);
        double best = double.MaxValue;
        long bytes = 0;
        for (int round = 0; round < Times(40); round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            var watch = Stopwatch.StartNew();
            for (int i = 0; i < steps; i++) step();
            best = Math.Min(best, watch.Elapsed.TotalMicroseconds / steps);
            bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / steps;
        }
        return (best, bytes);
    }
}
