namespace PexloGames;

/// <summary>What each area offers, in the order in which players get there.</summary>
public sealed class AreaProgressionData : DataAsset
{
    public List<AreaData> areaList = [];

    public bool ContainsArea(Area area) => GetAreaData(area) is not null;
    public AreaData? GetAreaData(Area area) => areaList.Find(data => data.AreaKey == area.AreaKey);
    public void AddArea(Area area) => areaList.Add(new AreaData(area));

    /// <summary>Only for one that is in the list.</summary>
    public void UpdateArea(Area area) => GetAreaData(area)!.UpdateArea(area);

    public void AddOrUpdateArea(Area area)
    {
        if (ContainsArea(area)) UpdateArea(area);
        else AddArea(area);
    }
}
