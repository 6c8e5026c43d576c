namespace PexloGames;

/// <summary>A place where players arrive. The last one that the player touched is where he comes back to.</summary>
public sealed class PlayerSpawnPoint : Component
{
    const string LastPositionKey = "LastSavedPosition";
    const float roomPerPlayer = 12;

    public float radius = 5;
    public bool isDefaultSpawnPoint;
    public TeamNumber team;
    public RoomType roomType;

    /// <summary>True if nobody stands so near that two large dinosaurs would touch.</summary>
    public bool IsFree => PlacesOfOthers().All(other => Vector3.Distance(other, Object.Position) > radius + roomPerPlayer);

    public static string KeyOf(string sceneName) => $"{sceneName}.{LastPositionKey}";

    /// <summary>A random free place within the radius, at the same height above the ground as the point itself.</summary>
    public Vector3 GetSpawnPoint()
    {
        const int placesTried = 12;

        Vector3[] others = [.. PlacesOfOthers()];
        var point = others.Length == 0
            ? AnyPoint() : Enumerable.Range(0, placesTried).Select(_ => AnyPoint()).MaxBy(place => others.Min(other => Vector3.DistanceSquared(place, other)));
        if (Terrain.Active is { } land) point.Y += land.HeightAt(point) - land.HeightAt(Object.Position);
        return point;
    }

    static IEnumerable<Vector3> PlacesOfOthers() =>
        Objects.All<Rider>().Where(static rider => rider.netView is { IsMine: false }).Select(static rider => rider.Object.Position);

    Vector3 AnyPoint()
    {
        var offset = Chance.InDisc * radius;
        return Object.Position + new Vector3(offset.X, 0, offset.Y);
    }

    protected override void OnCreated() => PlayerSpawner.instance?.AddSpawnPoint(this);
    protected override void OnDestroyed() => PlayerSpawner.instance?.RemoveSpawnPoint(this);

    protected override void OnTriggerEnter(Collider other)
    {
        if (!NetworkRoomInfo.IsStoryRoom || roomType != RoomType.Normal || !Object.IsActive) return;
        if (other.Object.Layer != (int)Layers.Players || other.Object.GetAbove<NetView>() is not { IsMine: true }) return;

        Preferences.Protected.SetVector(KeyOf(Object.Scene!.Name), Object.Position);
    }
}
