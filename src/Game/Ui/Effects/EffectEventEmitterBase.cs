namespace PexloGames;

/// <summary>Tells the effects at and below its object what happens to it.</summary>
public abstract class EffectEventEmitterBase : Component
{
    /// <summary>Roots of other places whose effects answer too.</summary>
    public SceneObject[] additionalListenerHierarchies = [];

    List<GraphicEffectEventListener>? listeners;

    /// <summary>Those that were there when the emitter was last enabled.</summary>
    protected List<GraphicEffectEventListener> effectListeners
    {
        get
        {
            if (listeners is null) FindListeners();
            return listeners!;
        }
    }

    public void FindListeners() => listeners =
    [
        .. Object.GetAllBelow<GraphicEffectEventListener>(alsoInactive: true),
        .. additionalListenerHierarchies.Where(static root => root.IsAlive).SelectMany(static root => root.GetAllBelow<GraphicEffectEventListener>()),
    ];

    protected override void OnEnabled() => FindListeners();

    protected void Send(GraphicEffectEvents e, bool isImmediate = false)
    {
        foreach (var listener in effectListeners.ToArray())
        {
            if (!listener.IsAlive) continue;
            if (isImmediate) listener.DoImmediate(e);
            else listener.Do(e);
        }
    }
}
