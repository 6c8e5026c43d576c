namespace PexloGames;

/// <summary>Switches a set of components on and off together: those in its list, or all beside it but those.</summary>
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
        behavioursToDisable = disableBehavioursInList ? behaviours : [.. Object.GetAll<Component>().Except(behaviours)];
        behaviours = [];
    }
}
