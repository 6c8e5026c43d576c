namespace Engine;

/// <summary>A machine without a window: it answers as a computer would, and opens nothing.</summary>
public class PlatformHost
{
    public virtual string StoreName { get; set; } = "";
    public virtual int SystemVersion { get; set; } = 30;
    public virtual bool IsOnline { get; set; } = true;
    public virtual bool IsDevelopment { get; set; }

    // What pictures may cost here.
    public virtual int MemoryMegabytes { get; set; } = 1000;
    public virtual int ProcessorCount { get; set; } = 2;

    /// <summary>50 for a graphics card of today, 0 without one.</summary>
    public virtual int ShaderLevel { get; set; }

    /// <summary>Without a window time passes as fast as the game plays.</summary>
    public virtual DateTime Now => new DateTime(2026, 1, 1, 12, 0, 0).AddSeconds(Time.RealSinceStart);

    /// <summary>What was copied last, here or in another program.</summary>
    public virtual string Clipboard { get; set; } = "";

    /// <summary>What the game wanted to open.</summary>
    public List<string> Opened { get; } = [];

    public virtual void OpenUrl(Uri address) => Opened.Add(address.OriginalString);
    public virtual void SendToBackground() { }
    public virtual Texture ReadScreen() => Pictures.Capture() ?? new(Screen.Width, Screen.Height, new Rgba[Screen.Width * Screen.Height]);
}
