namespace PexloGames;

/// <summary>Water that players can drink in survival. The player walks to the nearest bank that he can reach.</summary>
public sealed partial class TargettableWater : Component, ITargettable, ITargetData
{
    const float rayStart = 10, rayLength = 100, movedEnough = 1;

    /// <summary>The distance at which other targets are found too. The water's own object can be much larger.</summary>
    const float nearEnough = 25;

    /// <summary>If no way leads to a place, the next one is tried so far from it. Nobody drinks from the edge of a higher cliff.</summary>
    const float sameBank = 3, highestBank = 3;

    /// <summary>
    /// The water ends between its corners, so who stands this near to one drinks where the ground falls: so far before him, which is nearer than
    /// anybody has to come.
    /// </summary>
    const float atBank = 1.5f, beforeHim = 0.9f;

    static readonly PerGame<List<TargettableWater>> all = new(() => []);

    readonly Action drink;

    SceneObject dummyTarget = null!;
    Vector3 lookedFrom = new(float.PositiveInfinity);
    bool isCutOff;
    Rider? cachedSurvivalPlayer { get => field.Alive(); set; }

    public TargettableWater() => drink = () =>
    {
        if (cachedSurvivalPlayer is not { } player) return;

        lookedFrom = new(float.PositiveInfinity); // his last step may have led him into the water
        LookForBank(player.Object.Position, player);
        player.PerformDrink(this);
    };

    public bool IsTargettable => true;
    public bool IsTargetted { get; private set; }
    public int PriorityIndex => -9999;
    public float Radius => 3;
    public float MaxTargetDistance => 0;
    public Action? TargettableActionOnPressed { get; private set; }
    public string ActionSprite { get; set; } = ActionButton.DRINK_SPRITE_NAME;
    public bool UseSmallSprite { get; set; }
    public Action? OnTargetLost { get; set; }
    public Vector3 TargetPosition { get; set; }
    public SceneObject Transform => dummyTarget;

    /// <summary>True if some is so near that the main button can lead there.</summary>
    public static bool IsNear(Rider rider) => all.Value.Exists(water => water.IsNearBank(rider));

    public bool CanTarget(SceneObject targetter) =>
        NetworkRoomInfo.IsSurvivalRoom && targetter.Get<Rider>() is { IsFighting: false } player && WhyNot(player) is null && IsNearBank(player);

    public Deed DeedFor(Rider by) => CanTarget(by.Object) ? Deed.Drink : Deed.None;

    /// <summary>In a fight a click beside the enemy often hits water, and only lets him go.</summary>
    public string? WhyNot(Rider by) =>
        !NetworkRoomInfo.IsSurvivalRoom || by.IsFighting ? null
        : Needs.Ground.WhyNot() ?? (TargettableFood.ComesBeforeWater(by) ? "Your dinosaur needs food more than water" : null);

    public void Target(SceneObject targeter)
    {
        cachedSurvivalPlayer = targeter.Get<Rider>();
        TargettableActionOnPressed = cachedSurvivalPlayer is null ? null : drink;
        IsTargetted = true;
        LookForBank(targeter.Position, cachedSurvivalPlayer);
    }

    public void EndTargetting() => IsTargetted = false;

    Vector3[] Corners => Object.Get<MeshHolder>()?.mesh?.Positions ?? [];

    public Vector3 NearestVertexTo(Vector3 point)
    {
        var local = Object.PointFromWorld(point);
        var nearest = Vector3.Zero;
        float least = float.PositiveInfinity;
        foreach (var corner in Corners)
        {
            float distance = Vector3.DistanceSquared(corner, local);
            if (distance < least) (nearest, least) = (corner, distance);
        }
        return Object.PointToWorld(nearest);
    }

    bool IsNearBank(Rider by)
    {
        var from = by.Object.Position;
        LookForBank(from, by);
        return !isCutOff && FlatDistance(from) < nearEnough;
    }

    /// <summary>Searches the nearest corner of the bank. Skipped if the player has hardly moved, or is still far away.</summary>
    void LookForBank(Vector3 from, Rider? by)
    {
        if (Vector3.Distance(lookedFrom, from) < MathF.Max(movedEnough, FlatDistance(lookedFrom) - nearEnough)) return;

        var bank = NearestVertexTo(from);
        isCutOff = by?.joyPawn.navAgent is { IsOnMesh: true } agent && !FindOpenBank(from, agent.CreateQueryFilter(), ref bank);
        var ground = GroundAt(bank);
        bool hasGround = float.IsFinite(ground.X); // while the area loads there may be none yet
        lookedFrom = hasGround || isCutOff ? from : new(float.PositiveInfinity);
        TargetPosition = hasGround ? ground : bank;
        dummyTarget.Position = TargetPosition;

        if (FlatDistance(from) < atBank && Terrain.Active?.NormalAt(from) is { Y: < 1 } slope)
            TargetPosition = from + (slope with { Y = 0 }).Normalised() * beforeHim; // or he might turn to the land
    }

    /// <summary>Behind a cliff there may be water to which no way leads. Then the next bank counts. Returns false if he gets to none nearby.</summary>
    bool FindOpenBank(Vector3 from, NavFilter walker, ref Vector3 bank)
    {
        if (Distance(bank) >= nearEnough || IsOpen(bank)) return true;

        List<Vector3> closed = [bank];
        foreach (var corner in Corners.Select(Object.PointToWorld).Where(corner => Distance(corner) < nearEnough).OrderBy(Distance))
        {
            if (closed.Exists(one => Vector3.Distance(one, corner) < sameBank)) continue;

            if (IsOpen(corner))
            {
                bank = corner;
                return true;
            }
            closed.Add(corner);
        }
        return false;

        float Distance(Vector3 corner) => ((corner - from) with { Y = 0 }).Length();

        bool IsOpen(Vector3 corner)
        {
            var ground = GroundAt(corner);
            return Distance(corner) <= Radius || ground.Y - corner.Y < highestBank && Navigation.CanReach(from, ground, walker);
        }
    }

    static Vector3 GroundAt(Vector3 bank) => TerrainUtility.GetDownwardTerrainIntersect(bank, rayLength, rayStart);

    float FlatDistance(Vector3 from) => ((TargetPosition - from) with { Y = 0 }).Length();

    protected override void OnCreated()
    {
        dummyTarget = new SceneObject("WaterTargetDummy");
        dummyTarget.SetParent(Object);
        all.Value.Add(this);
    }

    protected override void OnDestroyed() => all.Value.Remove(this);
}
