namespace Engine;

/// <summary>What the game asks of the machine it runs on. Nothing here ever throws.</summary>
public static class Platform
{
    static readonly PerGame<PlatformHost> host = new(() => new PlatformHost(), lasting: true);

    /// <summary>Without a window it only notes what it was asked.</summary>
    public static PlatformHost Host
    {
        get => host.Value;
        set => host.Value = value;
    }

    /// <summary>Where the game came from; empty if nobody knows.</summary>
    public static string StoreName => Host.StoreName;

    public static int SystemVersion => Host.SystemVersion;
    public static bool IsOnline => Host.IsOnline;

    /// <summary>The local time of day. It never jumps, whoever sets the machine's clock.</summary>
    public static DateTime Now => Host.Now;

    /// <summary>Built to be tested: it has more commands and buttons.</summary>
    public static bool IsDevelopment => Host.IsDevelopment;

    public static void OpenUrl(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && !uri.IsFile) Host.OpenUrl(uri);
        else Log.Warning($"'{address}' is not an address that can be opened");
    }

    /// <summary>Where games can be put aside.</summary>
    public static void SendToBackground() => Host.SendToBackground();

    /// <summary>The finished picture of this frame. Ask for it at the end of the frame.</summary>
    public static Texture ReadScreen() => Host.ReadScreen();
}
