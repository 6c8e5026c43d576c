namespace PexloGames;

public enum LayerState { Default, HideFromCamera }

/// <summary>Saves the layers of its object and of all objects below it, and restores them.</summary>
public sealed class LayerManager : Component
{
    readonly Dictionary<SceneObject, int> defaultChildrenLayerStateDict = [];
    LayerState _currentState;

    public LayerState CurrentState
    {
        get => _currentState;
        set
        {
            _currentState = value;
            if (value == LayerState.Default) SetToDefault();
        }
    }

    /// <summary>Saves the layers. An object that was saved before keeps its first entry.</summary>
    public void SaveDefaultLayerState()
    {
        foreach (var part in Object.AllBelow(alsoInactive: true)) defaultChildrenLayerStateDict.TryAdd(part, part.Layer);
    }

    public void SetToDefault()
    {
        foreach (var (part, layer) in defaultChildrenLayerStateDict) part.SetLayer(layer, effectChildren: false);
    }

    protected override void OnCreated() => SaveDefaultLayerState();
}
