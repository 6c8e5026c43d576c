namespace PexloGames.Tests;

public sealed class PlayingFieldTests : IDisposable
{
    readonly Match match = new();

    public void Dispose() => match.Dispose();

    static Vector3 OnGround(Vector3 place) => place with { Y = Terrain.Active!.Object.Position.Y + Terrain.Active.HeightAt(place) };

    static (Vector3 Middle, float Radius) Field()
    {
        Vector3[] corners = [.. Objects.All<BarrierPoint>().Select(corner => corner.Object.Position with { Y = 0 }).Distinct()];
        var middle = corners.Aggregate(Vector3.Add) / corners.Length;
        return (middle, Vector3.Distance(corners[0], middle));
    }

    void Walk(GameHost game, float seconds)
    {
        game.Do(() => Input.Set(Key.W, true));
        match.Run(seconds);
        game.Do(() => Input.Set(Key.W, false));
        match.Run(1);
    }

    public static MatrixTheoryData<string, RoomType> Fields => new(Repository.Areas, [RoomType.Survival, RoomType.TeamPvP]);

    [Theory]
    [MemberData(nameof(Fields))]
    public void Players_reach_each_other_and_food_and_water_without_leaving_the_field(string area, RoomType mode)
    {
        var ann = match.NewPlayer("Ann");
        match.Travel(ann, mode, "Assets/_SCENES/Environment/" + area);
        ann.Do(() =>
        {
            var (middle, radius) = Field();
            SceneObject[] arrivals = [.. Objects.All<PlayerSpawnPoint>().Where(point => point.roomType == mode).Select(point => point.Object)];
            Assert.Empty(arrivals.Where(place => !IsReached(place.Position)).Select(place => place.Name));
            if (mode != RoomType.Survival) return;

            Assert.Empty(PickupSpawner.Instance!.spawnPoints.Select(food => food.Position).Where(place => !IsReached(place)).Select(place => $"{place}"));
            var water = Objects.First<TargettableWater>()!;
            Assert.Contains(arrivals, place => Navigation.Sample(water.NearestVertexTo(place.Position), out var bank, water.Radius) && IsReached(bank));

            bool IsReached(Vector3 place)
            {
                var way = new NavPath();
                Navigation.FindPath(arrivals[0].Position, place, way);
                return way.Status == PathStatus.Complete && way.Corners.All(corner => Vector3.Distance(corner with { Y = 0 }, middle) < radius);
            }
        });
    }

    [Theory]
    [MemberData(nameof(Fields))]
    public void Whoever_arrives_does_not_look_at_a_wall(string area, RoomType mode)
    {
        const int toEdge = 20, step = 5;
        const float eyes = 4, farthest = 60, enough = 30;

        var ann = match.NewPlayer("Ann");
        match.Travel(ann, mode, "Assets/_SCENES/Environment/" + area);
        ann.Do(() => Assert.Empty(Objects.All<PlayerSpawnPoint>().Where(point => point.roomType == mode && Sight(point.Object) < enough).Select(static point => point.Object.Name)));

        static float Sight(SceneObject from) => Enumerable.Range(-toEdge / step, 2 * toEdge / step + 1).Average(part =>
            Physics.Ray(from.Position + Vector3.UnitY * eyes, Vector3.Transform(from.Forward, Turn.Yaw(part * step)), out var hit, farthest,
                LayerMask.Of("Default", "Terrain", "Obstacle", "Tree"), TriggerRule.Ignore) ? hit.Distance : farthest);
    }

    [Fact]
    public void Nobody_walks_out_of_the_field()
    {
        var ann = match.NewPlayer("Ann");
        match.Travel(ann, RoomType.TeamPvP);
        match.RunUntil(() => ann.Do(() => TeamPvPManager.Instance!.MatchState == TeamMatchStateMachine.MatchStates.MatchIsRunning));
        Walk(ann, 20);
        ann.Do(() =>
        {
            var (middle, radius) = Field();
            Assert.InRange(Vector3.Distance(Game.LocalRider!.Object.Position with { Y = 0 }, middle), radius - 6, radius);
        });
    }

    [Fact]
    public void A_fence_stops_even_a_tall_one()
    {
        var ann = match.NewPlayer("Ann", kind: (int)CharacterDataList.DinosaurIDs.Trex);
        match.Travel(ann, RoomType.Survival, SceneNames.SNOW_SCENE);
        ann.Do(static () => PlayerSpawner.instance!.MovePlayerToPosition(new("Before the fence") { Position = OnGround(new(3, 0, -117)), Rotation = Turn.Yaw(90) }));
        match.Run(1.5f);
        Walk(ann, 2);
        Assert.InRange(ann.Do(static () => Game.LocalRider!.Object.Position.X), 5, 12);
    }

    [Theory]
    [InlineData(SceneNames.BASE_SCENE, "Glacier bridge", "Lake bridge", "East bridge")]
    [InlineData(SceneNames.JUNGLE_SCENE, "North bridge", "River bridge")]
    public void A_dinosaur_walks_over_every_bridge_and_back(string area, params string[] bridges)
    {
        const float toBank = 16;

        var ann = match.NewPlayer("Ann");
        match.Travel(ann, RoomType.Survival, area); // where nothing wild stands in the way
        foreach (string name in bridges)
            foreach (int side in (int[])[-1, 1])
            {
                var (middle, across) = ann.Do(() => Objects.Named("Area/Places/" + name) is { } bridge ? (bridge.Position, bridge.Forward * side) : default);
                ann.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Bank")
                {
                    Position = OnGround(middle - across * toBank),
                    Rotation = Turn.Look(across)
                }));
                match.Run(1.5f);
                Walk(ann, 5);
                float came = ann.Do(() => Vector3.Dot(Game.LocalRider!.Object.Position - middle, across));
                Assert.True(came > 10, $"{name}: {came}");
            }
    }
}
