namespace PexloGames;

/// <summary>A place where players arrive. After a crash, the last one that the player touched counts as where he left.</summary>
public sealed class PlayerSpawnPoint : Component
{
    const string lastPositionKey = "LastSavedPosition";
    const float roomPerPlayer = 12;

    /// <summary>The room for a large dinosaur from flank to flank, and from snout to tail.</summary>
    const float breadth = 6, length = 13;

    /// <summary>
    /// Where those stand who come to the same point, the nearest places first. Three abreast: on the fields of a match, the next point of the team
    /// lies beside them.
    /// </summary>
    static IEnumerable<Vector3> Formation =>
        from rank in Enumerable.Range(-3, 7)
        from file in Enumerable.Range(-1, 3)
        let place = new Vector3(file * breadth, 0, rank * length)
        orderby place.Length(), rank, file
        select place;

    public float radius = 5;
    public bool isDefaultSpawnPoint;
    public TeamNumber team;
    public RoomType roomType;

    /// <summary>True if nobody stands so near that two large dinosaurs would touch.</summary>
    public bool IsFree => RidersOfOthers().All(other => Vector3.Distance(other.Object.Position, Object.Position) > radius + roomPerPlayer);

    public static string KeyOf(string sceneName) => $"{sceneName}.{lastPositionKey}";

    public Vector3 GetSpawnPoint() => GetFreePlace(Object.Position, Object.Rotation, radius);

    /// <summary>
    /// A place where the player touches nobody. Who plays alone stands anywhere within the radius, as high above the ground as the centre. Others
    /// may come at the same moment and do not see each other yet: each has places of his own there, which follow from the players' numbers and are
    /// the same in all games.
    /// </summary>
    public static Vector3 GetFreePlace(Vector3 centre, Quaternion facing, float radius)
    {
        const int placesTried = 12;

        var room = StandingRoom.ForPlayer(centre);
        var anywhere = Enumerable.Range(0, radius == 0 ? 1 : Net.Players.Count == 1 ? placesTried : 0).Select(_ => AnyPoint());
        return room.FirstFree(anywhere.Concat(OwnPlaces(centre, facing)).DefaultIfEmpty(centre).Select(place => (place, facing))).Place;

        Vector3 AnyPoint()
        {
            var offset = Chance.InDisc * radius;
            var point = centre + new Vector3(offset.X, 0, offset.Y);
            if (Terrain.Active is { } land) point.Y += land.HeightAt(point) - land.HeightAt(centre);
            return point;
        }
    }

    /// <summary>Every game counts the same players, and knows the same ground. Whoever finds no room on his own places takes one that is left.</summary>
    static IEnumerable<Vector3> OwnPlaces(Vector3 centre, Quaternion facing)
    {
        var arriving = Net.Players.Where(static player => !NetworkRoomInfo.IsTeamPvPRoom || player.GetTeam() == Net.LocalPlayer.GetTeam())
            .Select(static player => player.Number).Order().ToList();
        int own = arriving.IndexOf(Net.LocalPlayer.Number);
        return Formation.Select(place => LandingPlace.OnGround(centre + Vector3.Transform(place, facing)))
            .Where(place => StandingRoom.CanWalk(centre, place)).Index()
            .OrderByDescending(place => place.Index % arriving.Count == own).Select(static place => place.Item);
    }

    static IEnumerable<Rider> RidersOfOthers() => Objects.All<Rider>().Where(static rider => rider.netView is { IsMine: false });

    protected override void OnCreated() => PlayerSpawner.instance?.AddSpawnPoint(this);
    protected override void OnDestroyed() => PlayerSpawner.instance?.RemoveSpawnPoint(this);

    protected override void OnTriggerEnter(Collider other)
    {
        if (!NetworkRoomInfo.IsStoryRoom || roomType != RoomType.Normal || !Object.IsActive) return;
        if (other.Object.Layer != (int)Layers.Players || other.Object.GetAbove<NetView>() is not { IsMine: true }) return;

        Preferences.Protected.SetVector(KeyOf(Object.Scene!.Name), Object.Position);
    }
}
