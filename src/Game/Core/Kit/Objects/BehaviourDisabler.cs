namespace PexloGames;

/// <summary>
/// Switches components on and off together: those in its list, or all components of the object except those. Renderers and colliders
/// stay on, or the object could never come into view again.
/// </summary>
public sealed class BehaviourDisabler : Component
{
    public bool disableBehavioursInList = true;
    public List<Component> behaviours = [];

    List<Component> behavioursToDisable = [];

    public void ToggleBehaviours(bool on)
    {
        foreach (var behaviour in behavioursToDisable)
            if (behaviour.IsAlive) behaviour.Enabled = on;
    }

    protected override void OnStarted()
    {
        behavioursToDisable = disableBehavioursInList
            ? behaviours : [.. Object.GetAll<Component>().Except(behaviours).Where(component => component is not (Renderer or Collider))];
        behaviours = [];
    }
}
