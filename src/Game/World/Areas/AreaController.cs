namespace PexloGames;

/// <summary>Keeps the areas that are loaded, and the area in which each species lives.</summary>
public sealed partial class AreaController : Component
{
    static readonly PerGame<AreaController?> live = new(() => null);

    public AreaProgressionData areaProgressionData = null!;

    public static AreaController? Instance => live.Value.Alive();

    public Dictionary<AreaKey, Area> currentlyLoadedAreas { get; } = [];

    /// <summary>The first area in the game's order in which each species lives.</summary>
    public Dictionary<Species, AreaKey> dAreaBySpecies { get; } = [];

    public bool AreaIsLoaded(AreaKey areaKey, out Area? area) => currentlyLoadedAreas.TryGetValue(areaKey, out area);
    public bool AreaIsLoaded(AreaKey areaKey) => currentlyLoadedAreas.ContainsKey(areaKey);
    public bool AtLeastOneAreaIsLoaded(List<AreaKey> areaKeys) => areaKeys.Exists(AreaIsLoaded);

    protected override void OnCreated()
    {
        live.Value = this;
        foreach (var area in areaProgressionData.areaList)
            foreach (var species in area.SpeciesOfDinosInArea) dAreaBySpecies.TryAdd(species, area.AreaKey);
        Hear(Area.OnAreaAdded, OnAreaAdded);
        Hear(Area.OnAreaRemoved, OnAreaRemoved);
    }

    /// <summary>During a journey an area may be loaded again before its old copy is unloaded. The new one counts.</summary>
    void OnAreaAdded(Area area) => currentlyLoadedAreas[area.AreaKey] = area;

    void OnAreaRemoved(Area area)
    {
        if (currentlyLoadedAreas.GetValueOrDefault(area.AreaKey) == area) currentlyLoadedAreas.Remove(area.AreaKey);
    }
}
