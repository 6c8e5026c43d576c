namespace PexloGames;

/// <summary>Knows the areas that are loaded at the moment.</summary>
[Unfinished("it does not know which species lives where")]
public sealed class AreaController : Component
{
    static readonly PerGame<AreaController?> live = new(() => null);

    public static AreaController? Instance => live.Value.Alive();

    public Dictionary<AreaKey, Area> currentlyLoadedAreas { get; } = [];

    public bool AreaIsLoaded(AreaKey areaKey, out Area? area) => currentlyLoadedAreas.TryGetValue(areaKey, out area);
    public bool AreaIsLoaded(AreaKey areaKey) => currentlyLoadedAreas.ContainsKey(areaKey);
    public bool AtLeastOneAreaIsLoaded(List<AreaKey> areaKeys) => areaKeys.Exists(AreaIsLoaded);

    protected override void OnCreated()
    {
        live.Value = this;
        Area.OnAreaAdded += OnAreaAdded;
        Area.OnAreaRemoved += OnAreaRemoved;
    }

    protected override void OnDestroyed()
    {
        Area.OnAreaAdded -= OnAreaAdded;
        Area.OnAreaRemoved -= OnAreaRemoved;
    }

    /// <summary>While the player travels, an area may come again before it has left: the newer one counts.</summary>
    void OnAreaAdded(Area area) => currentlyLoadedAreas[area.AreaKey] = area;

    void OnAreaRemoved(Area area)
    {
        if (currentlyLoadedAreas.GetValueOrDefault(area.AreaKey) == area) currentlyLoadedAreas.Remove(area.AreaKey);
    }
}
