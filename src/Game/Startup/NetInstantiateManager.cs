namespace PexloGames;

/// <summary>Makes the objects that all players see, and announces them in every room.</summary>
[Unfinished("others do not hear of the objects"), Order(Created = -60)]
public sealed class NetInstantiateManager : PexloNetBehaviour
{
    static readonly PerGame<NetInstantiateManager?> live = new(() => null);
    static readonly PerGame<Action?> sentInstantiate = new(() => null);

    public static NetInstantiateManager? instance => live.Value.Alive();

    /// <summary>Our objects were announced to a new room.</summary>
    public static event Action? onSentInstantiate { add => sentInstantiate.Value += value; remove => sentInstantiate.Value -= value; }

    /// <summary>Another player has all our objects and wants to know their state.</summary>
    public event Action<NetPlayer>? onPlayerReady;

    /// <summary>An object of our own that the others get to see too.</summary>
    public SceneObject NetworkInstantiateObject(string prefabName, Vector3 position, Quaternion rotation)
    {
        var made = Objects.Copy(Assets.Template(prefabName)!, position, rotation);
        foreach (var view in made.GetAllBelow<NetView>(alsoInactive: true)) view.TakeNewId();
        return made;
    }

    /// <summary>Takes one of our own objects away everywhere.</summary>
    public void DestroyObject(NetView view) => Objects.Destroy(view.Object);

    void Unused() => onPlayerReady?.Invoke(Net.LocalPlayer);

    protected override void OnCreated()
    {
        base.OnCreated();
        live.Value = this;
    }
}
