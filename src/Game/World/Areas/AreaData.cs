namespace PexloGames;

/// <summary>What the game knows of an area before it is loaded: travel pages, maps, music and console are made from this.</summary>
[ContentRecord]
public sealed class AreaData
{
    public AreaKey areaKey;

    /// <summary>The name of its scene, translated, is what players call it.</summary>
    public SceneReference scene = new();

    /// <summary>On the cards from which the player chooses where to go.</summary>
    public string picture = "";

    /// <summary>As its map camera sees it. Without one the area has no map.</summary>
    public Texture? map;

    /// <summary>The pieces of which one is played there.</summary>
    public List<string> music = [];

    /// <summary>The rank and the group of quests from which on one may go there. The story and matches open it at different times.</summary>
    public Vector2Int opensInStory, opensInMatches;

    /// <summary>The lowest and the highest rank of the player.</summary>
    public Vector2Int intendedPlayerLevelRange = new(1, 10);
    public List<Species> speciesOfDinosInArea = [];
    public List<CharacterData> dinoVarietiesInArea = [];
    public List<CraftingResourcesAndCraftableKeys> resourcesFoundInArea = [];

    /// <summary>What all places of a kind bring together.</summary>
    public Dictionary<CraftingResourcesAndCraftableKeys, float> averageResourceYields = [];

    /// <summary>How many places there are at which something can be gathered.</summary>
    public float totalResourceYield;

    /// <summary>Those who are there at the moment, while the area is loaded.</summary>
    [FromCode] public DinoRuntimeSet dinos = new();

    public AreaData() { }

    public AreaData(Area area)
    {
        areaKey = area.AreaKey;
        UpdateArea(area);
    }

    public AreaKey AreaKey => areaKey;
    public Vector2Int IntendedPlayerLevelRange => intendedPlayerLevelRange;
    public List<Species> SpeciesOfDinosInArea => speciesOfDinosInArea;
    public List<CharacterData> DinoVarietiesInArea => dinoVarietiesInArea;
    public List<CraftingResourcesAndCraftableKeys> ResourcesFoundInArea => resourcesFoundInArea;
    public Dictionary<CraftingResourcesAndCraftableKeys, float> AverageResourceYields => averageResourceYields;
    public float TotalResourceYield => totalResourceYield;

    public bool IsOpen(bool isPVP) => Opening(isPVP) is var opening && (opening == default || OversightModel.Instance?.PlayerIsBeyondQuest(opening.X, opening.Y) == true);

    /// <summary>The first rank whose players all may go there.</summary>
    public int RequiredRank(bool isPVP) => Opening(isPVP) is (var rank, var group) && group > 0 ? rank + 1 : rank;

    public void UpdateArea(Area area)
    {
        UpdateIntendedPlayerLevelRange(area.IntendedPlayerLevelRange);
        UpdateDinoSpeciesAndVarieties(area);
        UpdateCraftingResourcesData(area);
    }

    public void UpdateIntendedPlayerLevelRange(Vector2Int range) => intendedPlayerLevelRange = range;

    /// <summary>Those who still live there keep their places in the list.</summary>
    public void UpdateDinoSpeciesAndVarieties(Area area)
    {
        var current = area.GetDinoVarietiesInArea();
        dinoVarietiesInArea.RemoveAll(variety => !current.Contains(variety));
        dinoVarietiesInArea.AddRange(current.Except(dinoVarietiesInArea).ToList());
        speciesOfDinosInArea = [.. dinoVarietiesInArea.Select(static variety => variety.species).Distinct()];
    }

    public void UpdateCraftingResourcesData(Area area)
    {
        averageResourceYields.Clear();
        totalResourceYield = 0;
        foreach (var group in area.CraftingResourceManager?.craftingResourceGroups ?? [])
        {
            foreach (var resource in group.craftingResources)
                averageResourceYields[resource.ResourceType] = averageResourceYields.GetValueOrDefault(resource.ResourceType) + resource.AverageYield;
            totalResourceYield += group.craftingResources.Count;
        }
        resourcesFoundInArea = [.. averageResourceYields.Keys];
    }

    Vector2Int Opening(bool isPVP) => isPVP ? opensInMatches : opensInStory;
}
