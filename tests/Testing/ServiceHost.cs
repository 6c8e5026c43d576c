using Rooms;
using Rooms.Server;

namespace PexloGames.Tests;

/// <summary>A room service in the test's process, for games that play <see cref="Together"/>.</summary>
public sealed class ServiceHost : IDisposable
{
    readonly MemoryDoor door;
    readonly ServiceSettings settings;
    RoomService? service;

    public ServiceHost(ServiceSettings? settings = null)
    {
        this.settings = settings ?? new ServiceSettings();
        door = new MemoryDoor(() => Now);
        Start();
    }

    public double Now { get; private set; }
    public List<string> Log { get; } = [];

    /// <summary>True while the service does nothing, like a process on a machine that sleeps.</summary>
    public bool IsPaused { get; set; }

    public void Start() => service = new RoomService(settings, door, () => Now, Log.Add);

    /// <summary>Ends the service without telling anybody.</summary>
    public void Kill() => service = null;

    /// <summary>Tells all players.</summary>
    public void Dispose()
    {
        service?.Dispose();
        service = null;
    }

    public MemoryLine NewLine() => door.NewLine();

    internal void RunFrame()
    {
        Now += Time.FrameSeconds;
        if (!IsPaused) service?.Update();
    }
}
