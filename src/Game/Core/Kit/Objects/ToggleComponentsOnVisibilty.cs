/*
 * Connects visibility detectors to a BehaviourDisabler, whose ToggleBehaviours hears each change
 * they report.
 */
namespace PexloGames;

/// <summary>Switches components off while no camera sees the object.</summary>
public sealed class ToggleComponentsOnVisibilty : Component
{
    public VisibilityDetectorMonitor?[] visibilityDetectors = [];
    /// <summary>
    /// Must be set before OnCreated, which binds the detectors to its method.
    /// </summary>
    public BehaviourDisabler behaviourDisabler = null!;

    protected override void OnCreated()
    {
        foreach (var monitor in visibilityDetectors)
        {
            // A missing or destroyed detector costs only a warning; the others are still
            // connected.
            if (monitor.Alive() is { } alive) Hear(alive.OnVisibilityChanged, behaviourDisabler.ToggleBehaviours);
            else Debug.LogWarning("Missing Visibility Detector!", Object);
        }
    }
}
