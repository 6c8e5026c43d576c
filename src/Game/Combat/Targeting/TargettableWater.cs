namespace PexloGames;

/// <summary>Water that players can drink in survival. The player walks to the nearest bank.</summary>
public sealed partial class TargettableWater : Component, ITargettable, ITargetData
{
    const float rayStart = 10, rayLength = 100, movedEnough = 1;

    /// <summary>The distance at which other targets are found too. The water's own object can be much larger.</summary>
    const float nearEnough = 25;

    static readonly PerGame<List<TargettableWater>> all = new(() => []);

    readonly Action drink;

    SceneObject dummyTarget = null!;
    Vector3 lookedFrom = new(float.PositiveInfinity);
    Rider? cachedSurvivalPlayer { get => field.Alive(); set; }

    public TargettableWater() => drink = () => cachedSurvivalPlayer?.PerformDrink(this);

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
    public static bool IsNear(Rider rider) => all.Value.Exists(water => water.IsNearBank(rider.Object.Position));

    public bool CanTarget(SceneObject targetter) =>
        NetworkRoomInfo.IsSurvivalRoom && targetter.Get<Rider>() is { IsFighting: false } player && WhyNot(player) is null && IsNearBank(targetter.Position);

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
        LookForBank(targeter.Position);
    }

    public void EndTargetting() => IsTargetted = false;

    public Vector3 NearestVertexTo(Vector3 point)
    {
        var local = Object.PointFromWorld(point);
        var nearest = Vector3.Zero;
        float least = float.PositiveInfinity;
        foreach (var corner in Object.Get<MeshHolder>()?.mesh?.Positions ?? [])
        {
            float distance = Vector3.DistanceSquared(corner, local);
            if (distance < least) (nearest, least) = (corner, distance);
        }
        return Object.PointToWorld(nearest);
    }

    bool IsNearBank(Vector3 from)
    {
        LookForBank(from);
        return FlatDistance(from) < nearEnough;
    }

    /// <summary>Searches the nearest corner of the bank. Skipped if the player has hardly moved, or is still far away.</summary>
    void LookForBank(Vector3 from)
    {
        if (Vector3.Distance(lookedFrom, from) < MathF.Max(movedEnough, FlatDistance(lookedFrom) - nearEnough)) return;

        var bank = NearestVertexTo(from);
        var ground = TerrainUtility.GetDownwardTerrainIntersect(bank, rayLength, rayStart);
        bool hasGround = float.IsFinite(ground.X); // while the area loads there may be none yet
        lookedFrom = hasGround ? from : new(float.PositiveInfinity);
        TargetPosition = hasGround ? ground : bank;
        dummyTarget.Position = TargetPosition;
    }

    float FlatDistance(Vector3 from) => ((TargetPosition - from) with { Y = 0 }).Length();

    protected override void OnCreated()
    {
        dummyTarget = new SceneObject("WaterTargetDummy");
        dummyTarget.SetParent(Object);
        all.Value.Add(this);
    }

    protected override void OnDestroyed() => all.Value.Remove(this);
}
