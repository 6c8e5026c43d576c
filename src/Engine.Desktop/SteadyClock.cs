using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The time of day when the game began, and what has passed since: also while the machine slept, but not because somebody set its clock.</summary>
sealed class SteadyClock
{
#pragma warning disable RS0030 // this is where the game's time comes from
    readonly DateTime beginning = DateTime.UtcNow + TimeZoneInfo.Local.BaseUtcOffset; // summer time would let an hour pass, or come twice
#pragma warning restore RS0030
    readonly TimeSpan begunAt = SinceBoot;

    public DateTime Now => beginning + (SinceBoot - begunAt);

    /// <summary>On Linux the usual counter stands still while the machine sleeps, this one does not.</summary>
    static TimeSpan SinceBoot
    {
        get
        {
            const int sleepIncluded = 7;
            return OperatingSystem.IsLinux() && ReadClock(sleepIncluded, out var time) == 0
                ? TimeSpan.FromSeconds(time.Seconds) + TimeSpan.FromMicroseconds(time.Nanoseconds / 1000)
                : Stopwatch.GetElapsedTime(0);
        }
    }

    readonly record struct ClockTime(nint Seconds, nint Nanoseconds);

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int ReadClock(int clock, out ClockTime time);
}
