namespace Engine;

/// <summary>Access to the machine and its operating system. Its members never throw.</summary>
public static class Platform
{
    static readonly PerGame<PlatformHost> host = new(() => new PlatformHost(), lasting: true);

    /// <summary>The implementation. Without a window, it only records what it was asked to do.</summary>
    public static PlatformHost Host
    {
        get => host.Value;
        set => host.Value = value;
    }

    /// <summary>The name of the store from which the game was installed. Empty if it is unknown.</summary>
    public static string StoreName => Host.StoreName;

    public static int SystemVersion => Host.SystemVersion;
    public static bool IsOnline => Host.IsOnline;

    /// <summary>The time in UTC. It does not jump if somebody changes the machine's clock.</summary>
    public static DateTime UtcNow => Host.UtcNow;

    /// <summary>How far the machine's time zone is ahead of UTC, without summer time.</summary>
    public static TimeSpan ZoneOffset => Host.ZoneOffset;

    /// <summary>True for test builds, which have more commands and buttons.</summary>
    public static bool IsDevelopment => Host.IsDevelopment;

    public static void OpenUrl(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && !uri.IsFile) Host.OpenUrl(uri);
        else Log.Warning($"'{address}' is not an address that can be opened");
    }

    /// <summary>Works only on systems where apps can run in the background.</summary>
    public static void SendToBackground() => Host.SendToBackground();

    /// <summary>The finished picture of this frame. Call it at the end of the frame.</summary>
    public static Texture ReadScreen() => Host.ReadScreen();
}
