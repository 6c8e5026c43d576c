namespace PexloGames;

public partial class AreaController
{
    /// <summary>The number of all areas in the game.</summary>
    public int cAreas => areaProgressionData.areaList.Count;
}
