namespace PexloGames;

/// <summary>A place where players arrive. The last one that the player touched is where he comes back to.</summary>
public sealed class PlayerSpawnPoint : Component
{
    const string lastPositionKey = "LastSavedPosition";
    const float roomPerPlayer = 12, shoulders = 0.5f;

    public float radius = 5;
    public bool isDefaultSpawnPoint;
    public TeamNumber team;
    public RoomType roomType;

    /// <summary>True if nobody stands so near that two large dinosaurs would touch.</summary>
    public bool IsFree => PlacesOfOthers().All(other => Vector3.Distance(other, Object.Position) > radius + roomPerPlayer);

    public static string KeyOf(string sceneName) => $"{sceneName}.{lastPositionKey}";

    /// <summary>A random free place within the radius, or beside it if large dinosaurs fill it.</summary>
    public Vector3 GetSpawnPoint() => GetFreePlace(Object.Position, radius);

    /// <summary>
    /// A random place within the radius where the player touches nobody, at the same height above the ground as the centre. If large
    /// dinosaurs fill it, the place is beside them.
    /// </summary>
    public static Vector3 GetFreePlace(Vector3 centre, float radius)
    {
        const int placesTried = 12;
        const float mostRadii = 4, stepFromOnePlace = 5;

        Footprint[] others = [.. BodiesOfOthers()];
        var point = AnyPoint(radius);
        float step = radius > 0 ? radius : stepFromOnePlace;
        for (float reach = radius; others.Length > 0 && reach <= mostRadii * step; reach += step)
        {
            point = Enumerable.Range(0, placesTried).Select(_ => AnyPoint(reach)).Where(place => reach == radius || CanStandAt(place))
                .Append(point).MaxBy(RoomAt);
            if (RoomAt(point) > 0) break;
        }
        if (Terrain.Active is { } land) point.Y += land.HeightAt(point) - land.HeightAt(centre);
        return point;

        float RoomAt(Vector3 place) => others.Min(other => other.DistanceTo(place)) - OwnReach;

        Vector3 AnyPoint(float reach)
        {
            var offset = Chance.InDisc * reach;
            return centre + new Vector3(offset.X, 0, offset.Y);
        }
    }

    /// <summary>True if somebody who was in the room before the player stands there.</summary>
    public static bool IsTaken(Vector3 place) => RidersOfOthers()
        .Where(static rider => rider.netView!.OwnerNumber < Net.LocalPlayer.Number)
        .Any(rider => Footprint.Of((rider.MountedDino.Alive() ?? (Component)rider).Object).DistanceTo(place) < OwnReach);

    /// <summary>How far the player reaches from where he is put, with the dinosaur that he rides.</summary>
    static float OwnReach => Game.CurrentMountedDino.Alive() is { } mount ? Footprint.Of(mount.Object).Snout : shoulders;

    static IEnumerable<Vector3> PlacesOfOthers() => RidersOfOthers().Select(static rider => rider.Object.Position);
    static IEnumerable<Rider> RidersOfOthers() => Objects.All<Rider>().Where(static rider => rider.netView is { IsMine: false });

    /// <summary>The other players, and the dinosaurs that they ride or have left standing, as the player may have his own.</summary>
    static IEnumerable<Footprint> BodiesOfOthers() =>
        RidersOfOthers().Select(static rider => rider.Object)
            .Concat(Objects.All<Dino>().Where(static dino => dino.IsCopy || dino == MountLeft).Select(static dino => dino.Object)).Select(Footprint.Of);

    static Dino? MountLeft => Game.LocalRider is { MountedDino: null } ? Game.CurrentOutOfHabitatDino.Alive() : null;

    static bool CanStandAt(Vector3 place) =>
        Terrain.Active is { } land && GameManager.Instance?.dinoNavmeshPointSampleStrategy is { } strategy
        && strategy.SamplePoint(place with { Y = land.Object.Position.Y + land.HeightAt(place) }, out _);

    protected override void OnCreated() => PlayerSpawner.instance?.AddSpawnPoint(this);
    protected override void OnDestroyed() => PlayerSpawner.instance?.RemoveSpawnPoint(this);

    protected override void OnTriggerEnter(Collider other)
    {
        if (!NetworkRoomInfo.IsStoryRoom || roomType != RoomType.Normal || !Object.IsActive) return;
        if (other.Object.Layer != (int)Layers.Players || other.Object.GetAbove<NetView>() is not { IsMine: true }) return;

        Preferences.Protected.SetVector(KeyOf(Object.Scene!.Name), Object.Position);
    }
}
