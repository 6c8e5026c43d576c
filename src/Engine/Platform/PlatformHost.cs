namespace Engine;

/// <summary>A machine without a window. It answers like a usual computer, and opens nothing.</summary>
public class PlatformHost
{
    public virtual string StoreName { get; set; } = "";
    public virtual int SystemVersion { get; set; } = 30;
    public virtual bool IsOnline { get; set; } = true;
    public virtual bool IsDevelopment { get; set; }

    // For the choice of the quality level.
    public virtual int MemoryMegabytes { get; set; } = 1000;
    public virtual int ProcessorCount { get; set; } = 2;

    /// <summary>50 for a modern graphics card, 0 without one.</summary>
    public virtual int ShaderLevel { get; set; }

    /// <summary>Time passes as fast as frames are simulated.</summary>
    public virtual DateTime UtcNow => new DateTime(2026, 1, 1, 12, 0, 0).AddSeconds(Time.RealSinceStart);
    public virtual TimeSpan ZoneOffset { get; set; }

    /// <summary>The text that was copied last, in any program.</summary>
    public virtual string Clipboard { get; set; } = "";

    /// <summary>All addresses that the game wanted to open.</summary>
    public List<string> Opened { get; } = [];

    public virtual void OpenUrl(Uri address) => Opened.Add(address.OriginalString);
    public virtual void SendToBackground() { }
    public virtual Texture ReadScreen() => Pictures.Capture() ?? new(Screen.Width, Screen.Height, new Rgba[Screen.Width * Screen.Height]);
}
