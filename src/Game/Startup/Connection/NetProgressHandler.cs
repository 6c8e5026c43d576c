namespace PexloGames;

/// <summary>Shows the progress of connecting on the loading screen.</summary>
public sealed class NetProgressHandler : NetBehaviour
{
    static readonly float stageCount = Enum.GetValues<NetConnectionStages>().Length;

    bool tryingToReconnect;

    public Signal<float> OnConnectionProgressChanged { get; } = new();
    public Signal<NetConnectionStages> OnCurrentConnectionStageChanged { get; } = new();

    public bool isConnectionComplete { get; private set; }

    public float ConnectionProgress
    {
        get;
        set
        {
            field = value;
            OnConnectionProgressChanged.Raise(value);
        }
    }

    public NetConnectionStages CurrentStage
    {
        get;
        set
        {
            field = value;
            OnCurrentConnectionStageChanged.Raise(value);
        }
    }

    public void EnableTrackingProgress()
    {
        isConnectionComplete = false;
        Enabled = true;
    }

    public void DisableTrackingProgress() => Enabled = false;

    protected override void Tick()
    {
        if (tryingToReconnect) return;

        if (Platform.IsOnline) Follow(Net.DetailedState);
        else if (LoadingScreenController.Instance is { } screen)
        {
            screen.FailedToConnectToInternet();
            Start(WaitForInternet());
        }
    }

    /// <summary>Ignores steps that are not in <see cref="NetConnectionStages"/>.</summary>
    void Follow(string step)
    {
        if (Enum.TryParse<NetConnectionStages>(step, out var stage))
        {
            if (stage != CurrentStage) CurrentStage = stage;
            float progress = ((int)stage + 1) / stageCount;
            if (progress != ConnectionProgress) ConnectionProgress = progress;
        }
        if (ConnectionProgress == 1) isConnectionComplete = true;
    }

    IEnumerator<Wait> WaitForInternet()
    {
        tryingToReconnect = true;
        yield return Wait.Until(() => Platform.IsOnline);
        tryingToReconnect = false;
    }
}
