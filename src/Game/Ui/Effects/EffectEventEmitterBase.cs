namespace PexloGames;

/// <summary>Sends events to the effects on its object and on all objects below it.</summary>
public abstract class EffectEventEmitterBase : Component
{
    /// <summary>Objects elsewhere whose effects receive the events too.</summary>
    public SceneObject[] additionalListenerHierarchies = [];

    List<GraphicEffectEventListener>? listeners;

    /// <summary>The listeners that existed when the emitter was enabled last.</summary>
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
