using System.ComponentModel;
using System.Diagnostics;
using System.Net.NetworkInformation;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The computer on which the game is played.</summary>
sealed class DesktopPlatform : PlatformHost
{
    readonly SteadyClock clock = new();
    bool isOnline = NetworkInterface.GetIsNetworkAvailable();

    public override bool IsOnline => isOnline;
    public override DateTime Now => clock.Now;

    public override string Clipboard
    {
        get => Raylib.GetClipboardText_();
        set => Raylib.SetClipboardText(value);
    }

    public DesktopPlatform() => NetworkChange.NetworkAvailabilityChanged += (_, change) => isOnline = change.IsAvailable;

    /// <summary>The system knows which program shows it.</summary>
    public override void OpenUrl(Uri address)
    {
        try
        {
            Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            Log.Warning($"{address} could not be opened: {e.Message}");
        }
    }
}
