using System.ComponentModel;
using System.Diagnostics;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Engine.Desktop;

/// <summary>The computer on which the game runs.</summary>
sealed class DesktopPlatform : PlatformHost
{
    const int mostBytesPasted = 1 << 16;

    readonly SteadyClock clock = new();
    bool isOnline = true;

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
        get => Machine.Now.Paste(mostBytesPasted);
        set => Machine.Now.Copy(value);
    }

    public DesktopPlatform()
    {
        try
        {
            isOnline = NetworkInterface.GetIsNetworkAvailable();
            NetworkChange.NetworkAvailabilityChanged += (_, change) => isOnline = change.IsAvailable;
        }
        catch (Exception e) when (e is NetworkInformationException or SocketException or IOException or UnauthorizedAccessException or PlatformNotSupportedException)
        {
            Log.Warning($"The system does not say whether there is a network: {e.Message}"); // a sandbox may forbid it
        }
    }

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
