using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The time (UTC) at the start plus the time since then. It includes sleep, but ignores changes of the machine's clock.</summary>
sealed class SteadyClock
{
#pragma warning disable RS0030 // the source of the game's time
    readonly DateTime beginning = DateTime.UtcNow;
#pragma warning restore RS0030
    readonly TimeSpan begunAt = SinceBoot;

    public DateTime Now => beginning + (SinceBoot - begunAt);

    /// <summary>On Linux and macOS the usual counter stops while the machine sleeps, so another one is used.</summary>
    static TimeSpan SinceBoot
    {
        get
        {
            const int sleepIncludedOnLinux = 7, sleepIncludedOnMac = 4;
            return !OperatingSystem.IsWindows() && ReadClock(OperatingSystem.IsMacOS() ? sleepIncludedOnMac : sleepIncludedOnLinux, out var time) == 0
                ? TimeSpan.FromSeconds(time.Seconds) + TimeSpan.FromMicroseconds(time.Nanoseconds / 1000)
                : Stopwatch.GetElapsedTime(0);
        }
    }

    readonly record struct ClockTime(nint Seconds, nint Nanoseconds);

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int ReadClock(int clock, out ClockTime time);
}
