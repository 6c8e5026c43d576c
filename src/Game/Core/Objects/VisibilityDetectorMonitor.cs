namespace PexloGames;

/// <summary>Listens to the detectors of a thing that is made of several parts. The last one to speak is believed.</summary>
public sealed class VisibilityDetectorMonitor : Component
{
    public List<VisibilityDetector> visibilityDetectors = [];

    public event Action<bool>? OnVisibilityChanged;

    public bool CurrentlyVisible { get; private set; }

    protected override void OnEnabled()
    {
        foreach (var detector in visibilityDetectors) detector.VisibilityChanged += Hear;
    }

    protected override void OnDisabled()
    {
        foreach (var detector in visibilityDetectors) detector.VisibilityChanged -= Hear;
    }

    void Hear(bool isVisible)
    {
        CurrentlyVisible = isVisible;
        OnVisibilityChanged?.Invoke(isVisible);
    }
}
