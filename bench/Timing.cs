using System.Diagnostics;

static class Timing
{
    /// <summary>Microseconds and bytes of a step, the best of many rounds of so many steps.</summary>
    public static (double Micro, long Bytes) Best(Action step, int steps = 100)
    {
        double best = double.MaxValue;
        long bytes = 0;
        for (int round = 0; round < 40; round++)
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
