using System.Diagnostics;
using Engine;

/// <summary>Slows the game down to real time.</summary>
sealed class RealPace
{
    /// <summary>Whoever has thought longer than this before his next command doesn't see the game hurry after him.</summary>
    static readonly TimeSpan longestHurry = TimeSpan.FromSeconds(0.25);

    Stopwatch? watch;
    int frames;

    public void Begin()
    {
        watch = Stopwatch.StartNew();
        frames = 0;
    }

    /// <summary>Waits after each frame until its time is over.</summary>
    public void Keep()
    {
        if (watch is null) return;

        var ahead = TimeSpan.FromSeconds(++frames / (double)Time.FramesPerSecond) - watch.Elapsed;
        if (ahead > TimeSpan.Zero) Task.Delay(ahead).Wait();
        else if (-ahead > longestHurry) Begin();
    }
}
