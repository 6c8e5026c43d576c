namespace PexloGames;

/// <summary>Tells the effects below it what happens to its object.</summary>
[Unfinished("it tells nobody yet")]
public abstract class EffectEventEmitterBase : Component
{
    /// <summary>Roots of other places whose effects answer too.</summary>
    public SceneObject[] additionalListenerHierarchies = [];

    public void FindListeners() { }

    protected override void OnEnabled() { }
}
