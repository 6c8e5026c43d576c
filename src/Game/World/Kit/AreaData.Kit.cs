/*
 * Gives read access to an area's data. The lists and the dictionary are handed out without a copy,
 * so changing them changes the area.
 */
namespace PexloGames;

public partial class AreaData
{
    public Vector2Int IntendedPlayerLevelRange => intendedPlayerLevelRange;
    public List<CharacterData> DinoVarietiesInArea => dinoVarietiesInArea;
    public List<CraftingResourcesAndCraftableKeys> ResourcesFoundInArea => resourcesFoundInArea;
    public Dictionary<CraftingResourcesAndCraftableKeys, float> AverageResourceYields => averageResourceYields;
    public float TotalResourceYield => totalResourceYield;
}
