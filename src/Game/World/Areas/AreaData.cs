namespace PexloGames;

/// <summary>Everything about an area that is needed before it is loaded. Travel pages, maps, music and console commands are created from this.</summary>
[ContentRecord]
public sealed partial class AreaData
{
    public AreaKey areaKey;

    /// <summary>The translated name of the scene is the area's name for players.</summary>
    public SceneReference scene = new();

    /// <summary>The picture on the card of the travel page.</summary>
    public string picture = "";

    /// <summary>The picture from the area's map camera. Without it the area has no map.</summary>
    public Texture? map;

    /// <summary>One of these pieces is chosen when the player arrives.</summary>
    public List<string> music = [];

    /// <summary>The rank and the group of quests from which the area is open, for the story and for matches.</summary>
    public Vector2Int opensInStory, opensInMatches;

    /// <summary>The lowest and highest rank of players.</summary>
    public Vector2Int intendedPlayerLevelRange = new(1, 10);
    public List<Species> speciesOfDinosInArea = [];
    public List<CharacterData> dinoVarietiesInArea = [];
    public List<CraftingResourcesAndCraftableKeys> resourcesFoundInArea = [];

    /// <summary>The average amount of each resource from all its places.</summary>
    public Dictionary<CraftingResourcesAndCraftableKeys, float> averageResourceYields = [];

    /// <summary>The number of places with resources.</summary>
    public float totalResourceYield;

    /// <summary>The dinosaurs that live there now, if the area is loaded.</summary>
    [FromCode] public DinoRuntimeSet dinos = new();

    public AreaData() { }

    public AreaData(Area area)
    {
        areaKey = area.AreaKey;
        UpdateArea(area);
    }

    public AreaKey AreaKey => areaKey;
    public List<Species> SpeciesOfDinosInArea => speciesOfDinosInArea;

    public bool IsOpen(bool isPVP)
    {
        var opening = Opening(isPVP);
        return opening == default || OversightModel.Instance?.PlayerIsBeyondQuest(opening.X, opening.Y) == true;
    }

    /// <summary>The lowest rank at which every player can enter, wherever he is in that rank.</summary>
    public int RequiredRank(bool isPVP) => Opening(isPVP) is (var rank, var group) && group > 0 ? rank + 1 : rank;

    /// <summary>True if the story leads there in the rank before that one.</summary>
    public bool OpensWithinRank(bool isPVP) => Opening(isPVP).Y > 0;

    public void UpdateArea(Area area)
    {
        UpdateIntendedPlayerLevelRange(area.IntendedPlayerLevelRange);
        UpdateDinoSpeciesAndVarieties(area);
        UpdateCraftingResourcesData(area);
    }

    public void UpdateIntendedPlayerLevelRange(Vector2Int range) => intendedPlayerLevelRange = range;

    /// <summary>Updates the lists from a loaded area. Entries that stay keep their order.</summary>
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
