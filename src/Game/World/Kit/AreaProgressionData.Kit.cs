namespace PexloGames;

public partial class AreaProgressionData
{
    public bool ContainsArea(Area area) => GetAreaData(area) is not null;
    public void AddArea(Area area) => areaList.Add(new AreaData(area));

    /// <summary>Fails if the area is not in the list.</summary>
    public void UpdateArea(Area area) => GetAreaData(area)!.UpdateArea(area);

    public void AddOrUpdateArea(Area area)
    {
        if (ContainsArea(area)) UpdateArea(area);
        else AddArea(area);
    }
}
