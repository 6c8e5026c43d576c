namespace PexloGames;

/// <summary>All areas of the game in the order in which players reach them.</summary>
public sealed partial class AreaProgressionData : DataAsset
{
    const string path = "areas/Progression";

    public List<AreaData> areaList = [];

    public static AreaProgressionData Instance => Assets.Load<AreaProgressionData>(path)!;

    public AreaData this[AreaKey key] => areaList.Find(data => data.areaKey == key) ?? throw new KeyNotFoundException($"{path} does not list the area {key}");
    public AreaData? GetAreaData(Area area) => areaList.Find(data => data.AreaKey == area.AreaKey);
}
