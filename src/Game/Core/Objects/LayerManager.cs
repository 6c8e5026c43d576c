namespace PexloGames;

public enum LayerState { Default, HideFromCamera }

/// <summary>Remembers the layers of its object and all below it, and brings them back.</summary>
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

    /// <summary>What is known already keeps its first layer.</summary>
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
