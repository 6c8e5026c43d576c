namespace PexloGames;

/// <summary>All areas of the game in the order in which players reach them.</summary>
public sealed class AreaProgressionData : DataAsset
{
    const string path = "areas/Progression";

    public List<AreaData> areaList = [];

    public static AreaProgressionData Instance => Assets.Load<AreaProgressionData>(path)!;

    public AreaData this[AreaKey key] => areaList.Find(data => data.areaKey == key) ?? throw new KeyNotFoundException($"{path} does not list the area {key}");

    public bool ContainsArea(Area area) => GetAreaData(area) is not null;
    public AreaData? GetAreaData(Area area) => areaList.Find(data => data.AreaKey == area.AreaKey);
    public void AddArea(Area area) => areaList.Add(new AreaData(area));

    /// <summary>Fails if the area is not in the list.</summary>
    public void UpdateArea(Area area) => GetAreaData(area)!.UpdateArea(area);

    public void AddOrUpdateArea(Area area)
    {
        if (ContainsArea(area)) UpdateArea(area);
        else AddArea(area);
    }
}
