namespace PexloGames;

/// <summary>
/// Lets the player see through what stands between him and the camera. A box reaches from the camera to his head, or to the tail of
/// his dinosaur, and what touches it becomes see-through: the more, the nearer it is to the camera. Animals do so only where
/// they cover him, and the rest of them stays solid. Their necks and tails have no collider and are looked for in the picture.
/// </summary>
[Order(Started = 100)]
public sealed class DitherCameraOccluders : Component
{
    public float maxDither = 0.7f;

    const float fullDither = 0.9f, secondsFading = 0.3f;

    /// <summary>
    /// A thing begins to vanish at the first distance from the camera and is gone at the second. Wider things, such as fences, stay, because
    /// the camera can be among them.
    /// </summary>
    const float vanishingFrom = 2.5f, vanishedAt = 1.2f, mostWidth = 20;

    readonly HashSet<SceneObject> seenThrough = [];

    /// <summary>The transparency of animals whose necks and tails cross the picture.</summary>
    readonly Dictionary<BattleEntity, float> crossing = [];

    BoxCollider cameraViewChecker = null!;
    Rider? rider;
    CapsuleCollider? riderCollider;
    SceneObject? targetTransform, riderHeadTransform;
    bool misses;

    public void Enable() => Enabled = true;
    public void Disable() => Enabled = false;

    /// <summary>Makes everything solid that is see-through now.</summary>
    public void ShowAll()
    {
        foreach (var thing in seenThrough.ToArray())
            if (thing.IsAlive) MakeSolid(thing);
    }

    protected override void OnStarted()
    {
        cameraViewChecker = Object.GetBelow<BoxCollider>()!;
        if (Game.LocalRider is not { } player) return;
        rider = player;
        riderCollider = player.Object.GetBelow<CapsuleCollider>();
        targetTransform = riderHeadTransform = player.Object.GetBelow<EntityRigTracking>()?.Get(Point.Head);
    }

    protected override void Tick()
    {
        seenThrough.RemoveWhere(static thing => !thing.IsAlive); // nobody tells when it goes
        ChooseTarget();
        var found = targetTransform.Alive();
        if (found is null && !misses) Debug.Log("Couldn't get target transform!");
        misses = found is null;
        if (found is not { } target) return;

        var way = target.Position - Object.Position;
        float reach = Vector3.Dot(Object.Forward, way) > 0 ? MathF.Max(0, way.Length() - (riderCollider.Alive()?.radius ?? 0)) : 0;
        cameraViewChecker.Object.LookAt(target.Position);
        cameraViewChecker.size = cameraViewChecker.size with { Z = reach };
        cameraViewChecker.centre = cameraViewChecker.centre with { Z = reach / 2 };
        for (int i = 0; i < BattleEntity.All.Count; i++) FadeNeck(BattleEntity.All[i], way);
        foreach (var animal in crossing.Keys)
            if (!animal.IsAlive) crossing.Remove(animal);
    }

    /// <summary>Films and pages show every animal whole.</summary>
    protected override void OnDisabled()
    {
        foreach (var animal in crossing.Keys)
            if (animal.IsAlive && animal.Object.Get<DontUndither>() is null) Dither.End(animal.Object);
        crossing.Clear();
    }

    void FadeNeck(BattleEntity animal, Vector3 way)
    {
        if (animal.Dino is not { } dino || dino.Object.Get<DontUndither>() is not null) return;

        bool fades = !StaysSolid(dino.Object) && !IsWaitingMount(dino.Object) && CrossesPicture(animal, way);
        float before = crossing.GetValueOrDefault(animal), now = Numbers.Toward(before, fades ? maxDither : 0, Time.Delta / secondsFading);
        if (now > 0) crossing[animal] = now;
        else crossing.Remove(animal);
        if (now == before || seenThrough.Contains(dino.Object)) return;

        if (now > 0) Dither.Set(dino.Object, now, onlyInWay: true);
        else Dither.End(dino.Object);
    }

    /// <summary>True if it is in the middle of the picture and clearly nearer than the player.</summary>
    bool CrossesPicture(BattleEntity animal, Vector3 way)
    {
        const float farthest = 20, near = 0.85f, nearest = 0.2f, halfWidth = 0.55f, halfHeight = 0.45f;
        const int looks = 4;

        if (Vector3.Distance(animal.Object.Position, Object.Position) > farthest || animal.Object.Get<EntityRigTracking>() is not { } body) return false;

        float player = Vector3.Dot(way, Object.Forward);
        return Crosses(Point.Center, Point.Head) || Crosses(Point.TailBase, Point.TailTip);

        bool Crosses(Point from, Point to)
        {
            var (first, last) = (body.Get(from).Position - Object.Position, body.Get(to).Position - Object.Position);
            for (int i = 1; i <= looks; i++)
            {
                var at = Vector3.Lerp(first, last, i / (float)looks);
                float depth = Vector3.Dot(at, Object.Forward);
                bool isCentral = MathF.Abs(Vector3.Dot(at, Object.Right)) < depth * halfWidth && MathF.Abs(Vector3.Dot(at, Object.Up)) < depth * halfHeight;
                if (isCentral && depth > nearest && depth < player * near) return true;
            }
            return false;
        }
    }

    protected override void OnTriggerStay(Collider other)
    {
        float reach = cameraViewChecker.size.Z;
        if (!Enabled || reach == 0 || other.isTrigger || IsWaitingMount(other.Object)) return; // the opening of a gate hides nobody
        if (StaysSolid(other.Object))
        {
            MakeSolid(other.Object); // it may have become the player's target
            return;
        }

        float distance = Vector3.Distance(Object.Position, other.Bounds.ClosestPoint(Object.Position));
        if (distance > reach || targetTransform.Alive() is not { } target || Vector3.Dot(Object.Forward, target.Position - Object.Position) <= 0) return;
        seenThrough.Add(other.Object);
        if (other.Object.Get<BattleEntity>() is not null) Dither.Set(other.Object, maxDither, onlyInWay: true);
        else Dither.Set(other.Object, float.Lerp(MathF.Min(maxDither, fullDither - distance / reach * fullDither), 1, VeilOf(other.Bounds, distance)));
    }

    /// <summary>1 if a thing is right before the camera, where the rest of it would lie over the whole picture like a veil.</summary>
    static float VeilOf(Bounds thing, float distance) =>
        MathF.Min(thing.Size.X, thing.Size.Z) > mostWidth ? 0 : Math.Clamp((vanishingFrom - distance) / (vanishingFrom - vanishedAt), 0, 1);

    protected override void OnTriggerExit(Collider other) => MakeSolid(other.Object);

    /// <summary>True for the player's waiting mount, which <see cref="PastOwnDino"/> handles.</summary>
    bool IsWaitingMount(SceneObject thing) => rider.Alive() is { MountedDino: null, lastMountedDino: { } dino } && dino.Object == thing;

    void MakeSolid(SceneObject thing)
    {
        if (!seenThrough.Remove(thing) || thing.Get<DontUndither>() is not null) return;

        if (CrossingOf(thing) is > 0 and var share) Dither.Set(thing, share, onlyInWay: true);
        else Dither.End(thing);
    }

    float CrossingOf(SceneObject thing) => thing.Get<BattleEntity>() is { } animal ? crossing.GetValueOrDefault(animal) : 0;

    void ChooseTarget()
    {
        var mount = rider.Alive()?.MountedDino;
        var now = targetTransform.Alive();
        if (mount is null) targetTransform = riderHeadTransform;
        else if (now is null || now == riderHeadTransform) targetTransform = mount.Object.Get<EntityRigTracking>()?.Get(Point.TailBase);
    }

    bool StaysSolid(SceneObject thing) =>
        thing == rider.Alive()?.Object || thing == riderCollider.Alive()?.Object || thing == rider.Alive()?.MountedDino?.Object
        || thing.Get<DontDither>() is not null
        || TamingStateMachine.instance is { IsRunning: true, dino: { } wild } && thing == wild.Object
        || thing.Get<BattleEntity>() is { } fighter && fighter == Game.LocalDinoBattleEntity.Alive()?.BasicAttack.Alive()?.Target;
}
