using System.ComponentModel;
using System.Diagnostics;
using System.Net.NetworkInformation;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The computer on which the game runs.</summary>
sealed class DesktopPlatform : PlatformHost
{
    readonly SteadyClock clock = new();
    bool isOnline = NetworkInterface.GetIsNetworkAvailable();

    public override bool IsOnline => isOnline;

    /// <summary>The memory available for graphics. It is lower without a graphics card, or with one that shares the memory.</summary>
    public override int MemoryMegabytes => GraphicsCard.Kind switch
    {
        CardKind.None => 1000,
        CardKind.Shared => Math.Min(5000, AllMemory),
        _ => AllMemory,
    };

    /// <summary>Without a graphics card the number is limited, because even many cores draw slowly.</summary>
    public override int ProcessorCount => GraphicsCard.Kind == CardKind.None ? Math.Min(8, Environment.ProcessorCount) : Environment.ProcessorCount;
    public override int ShaderLevel => GraphicsCard.Kind == CardKind.None ? 0 : 50;

    static int AllMemory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    public override DateTime UtcNow => clock.Now;
    public override TimeSpan ZoneOffset => TimeZoneInfo.Local.BaseUtcOffset;

    public override string Clipboard
    {
        get => Raylib.GetClipboardText_();
        set => Raylib.SetClipboardText(value);
    }

    public DesktopPlatform() => NetworkChange.NetworkAvailabilityChanged += (_, change) => isOnline = change.IsAvailable;

    /// <summary>Opens it with the system's default program.</summary>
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
