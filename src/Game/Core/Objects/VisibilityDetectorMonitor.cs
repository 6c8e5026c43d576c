namespace PexloGames;

/// <summary>Combines the detectors of an object with several parts. Its state is that of the last event.</summary>
public sealed class VisibilityDetectorMonitor : Component
{
    public List<VisibilityDetector> visibilityDetectors = [];

    public Signal<bool> OnVisibilityChanged { get; } = new();

    public bool CurrentlyVisible { get; private set; }

    protected override void OnEnabled()
    {
        foreach (var detector in visibilityDetectors) HearWhileOn(detector.VisibilityChanged, Hear);
    }

    void Hear(bool isVisible)
    {
        CurrentlyVisible = isVisible;
        OnVisibilityChanged.Raise(isVisible);
    }
}
