using System.Diagnostics;

static class Timing
{
    /// <summary>Microseconds and bytes of a step, the best of many rounds.</summary>
    public static (double Micro, long Bytes) Best(Action step)
    {
        double best = double.MaxValue;
        long bytes = 0;
        for (int round = 0; round < 40; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            var watch = Stopwatch.StartNew();
            for (int i = 0; i < 100; i++) step();
            best = Math.Min(best, watch.Elapsed.TotalMicroseconds / 100);
            bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / 100;
        }
        return (best, bytes);
    }
}
