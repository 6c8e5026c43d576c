using System.Globalization;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

/// <summary>
/// What the threads behind a picture did, in milliseconds: this one, each of those that draw where there is no graphics card, and how
/// long they were ready but got no processor.
/// </summary>
readonly record struct Work(double Own, double Renderer, double Waiting)
{
    public static Work operator +(Work a, Work b) => new(a.Own + b.Own, a.Renderer + b.Renderer, a.Waiting + b.Waiting);
    public static Work operator -(Work a, Work b) => new(a.Own - b.Own, a.Renderer - b.Renderer, a.Waiting - b.Waiting);
    public static Work operator /(Work a, double by) => new(a.Own / by, a.Renderer / by, a.Waiting / by);
}

/// <summary>Only Linux tells; elsewhere it is all 0.</summary>
sealed class WorkWatch : IDisposable
{
    const int clockOfThread = 6;

    sealed record Worker(int Clock, SafeFileHandle Schedule);

    readonly Worker[] own = [], renderer = [];

    public WorkWatch()
    {
        if (!OperatingSystem.IsLinux()) return;

        own = [Watch(new DirectoryInfo("/proc/thread-self").ResolveLinkTarget(returnFinalTarget: true)!.Name)];
        renderer = [.. Directory.GetDirectories("/proc/self/task").Where(static thread => File.ReadAllText(thread + "/comm").StartsWith("llvmpipe")).Select(static thread => Watch(Path.GetFileName(thread)))];
    }

    /// <summary>Leaves no garbage, or it would count as the game's.</summary>
    public Work Now
    {
        get
        {
            Work now = default;
            foreach (var one in own) now += new Work(Worked(one), 0, Waited(one));
            foreach (var one in renderer) now += new Work(0, Worked(one), Waited(one)) / renderer.Length;
            return now;
        }
    }

    public void Dispose()
    {
        foreach (var worker in own.Concat(renderer)) worker.Schedule.Dispose();
    }

    static Worker Watch(string thread) => new(~int.Parse(thread) << 3 | clockOfThread, File.OpenHandle($"/proc/self/task/{thread}/schedstat"));

    static double Worked(Worker one) => ReadClock(one.Clock, out var time) == 0 ? time.Seconds * 1e3 + time.Nanoseconds / 1e6 : 0;

    static double Waited(Worker one)
    {
        Span<byte> text = stackalloc byte[80];
        var waited = text[..RandomAccess.Read(one.Schedule, text, 0)][(text.IndexOf((byte)' ') + 1)..];
        return double.Parse(waited[..waited.IndexOf((byte)' ')], CultureInfo.InvariantCulture) / 1e6;
    }

    readonly record struct ClockTime(nint Seconds, nint Nanoseconds);

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int ReadClock(int clock, out ClockTime time);
}
