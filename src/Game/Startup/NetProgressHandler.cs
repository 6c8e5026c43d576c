/*
 * Holds the progress and the stage of the connection and raises an event at each assignment, while
 * the tracking methods only switch Enabled.
 */
namespace PexloGames;

/// <summary>Tells the loading screen how far the connection has come.</summary>
[Unfinished("tells nothing")]
public sealed class NetProgressHandler : NetBehaviour
{
    public event Action<float>? OnConnectionProgressChanged;
    public event Action<NetConnectionStages>? OnCurrentConnectionStageChanged;

    public bool isConnectionComplete { get; private set; }

    public float ConnectionProgress
    {
        get;
        set
        {
            // Stored before the event, so a listener that reads the property already sees the new
            // value. Assigning the same value again raises the event too.
            field = value;
            OnConnectionProgressChanged?.Invoke(value);
        }
    }

    public NetConnectionStages CurrentStage
    {
        get;
        set
        {
            field = value;
            OnCurrentConnectionStageChanged?.Invoke(value);
        }
    }

    public void EnableTrackingProgress() => Enabled = true;
    public void DisableTrackingProgress() => Enabled = false;
}
