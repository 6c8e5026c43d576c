namespace PexloGames;

/// <summary>
/// Lets the player see through what stands between him and the camera. A box reaches from the camera to his head, or to the tail of
/// his dinosaur, and what touches it becomes see-through: the more, the nearer it is to the camera. Animals and people do so only where
/// they cover him, and the rest of them stays solid. What is left of a beaten one would hang in the picture like glass, so it vanishes as a
/// whole. Necks, tails and villagers have no collider and are looked for in the picture.
/// </summary>
[Order(Started = 100)]
public sealed class DitherCameraOccluders : Component, IClearsPicture
{
    public float maxDither = 0.7f;

    const float fullDither = 0.9f;

    /// <summary>How long a thing goes on giving way after it was last found in the way.</summary>
    const float secondsInWay = 0.1f;

    /// <summary>
    /// How long an animal or somebody has to be in the way before he fades. The player passes most of them sooner, and would see a ghost for a
    /// moment. Fights and films can't wait, and who has just got off beside somebody does not pass him.
    /// </summary>
    const float secondsToPass = 1;

    /// <summary>
    /// A thing begins to vanish at the first distance from the camera and is gone at the second. Wider things, such as fences, stay, because
    /// the camera can be among them.
    /// </summary>
    const float vanishingFrom = 2.5f, vanishedAt = 1.2f, mostWidth = 20;

    /// <summary>What is in the way: how transparent it is to become, for how many seconds it has been there, and the seconds since it last was.</summary>
    readonly Dictionary<SceneObject, (float Wanted, float Seconds, float Free)> inWay = [];

    BoxCollider cameraViewChecker = null!;
    Rider? rider;
    CapsuleCollider? riderCollider;
    SceneObject? targetTransform, riderHeadTransform;
    Vector3 steadyTarget;
    float sinceClimb; // or since another view
    bool misses;

    public void Enable() => Enabled = true;

    /// <summary>Films and pages show everybody whole.</summary>
    public void Disable() => Enabled = false;

    protected override void OnStarted()
    {
        cameraViewChecker = Object.GetBelow<BoxCollider>()!;
        if (Game.LocalRider is not { } player) return;
        rider = player;
        riderCollider = player.Object.GetBelow<CapsuleCollider>();
        targetTransform = riderHeadTransform = player.Object.GetBelow<EntityRigTracking>()?.Get(Point.Head);
    }

    /// <summary>In a new view nobody passes, and what the box touches there is only told after the next step.</summary>
    void IClearsPicture.ClearPicture(SceneObject eye, bool isNewView)
    {
        if (isNewView) inWay.Clear();
        sinceClimb = isNewView || rider.Alive() is { isInTransition: true } ? 0 : sinceClimb + Time.Delta;
        if (!Look()) return;

        if (Game.LocalDinoBattleEntity.Alive()?.BasicAttack.Alive()?.Target is { } enemy) Dither.StayWhole(enemy.Object);
        float wide = cameraViewChecker.size.X, reach = isNewView ? cameraViewChecker.size.Z : 0;
        for (float along = 0; along < reach; along += wide)
            foreach (var thing in Physics.OverlapSphere(Object.Position + cameraViewChecker.Object.Forward * along, wide / 2)) OnTriggerStay(thing);
        foreach (var thing in inWay.Keys) Clear(thing);
    }

    /// <summary>Returns false if there is nobody to look at.</summary>
    bool Look()
    {
        ChooseTarget();
        var found = targetTransform.Alive();
        if (found is null && !misses) Debug.Log("Couldn't get target transform!");
        misses = found is null;
        if (found is not { } target) return false;

        steadyTarget = Steady(target.Position);
        var way = steadyTarget - Object.Position;
        float reach = Vector3.Dot(Object.Forward, way) > 0 ? MathF.Max(0, way.Length() - (riderCollider.Alive()?.radius ?? 0)) : 0;
        cameraViewChecker.Object.LookAt(steadyTarget);
        cameraViewChecker.size = cameraViewChecker.size with { Z = reach };
        cameraViewChecker.centre = cameraViewChecker.centre with { Z = reach / 2 };
        for (int i = 0; i < BattleEntity.All.Count; i++) LookForNeck(BattleEntity.All[i], way);
        for (int i = 0; i < NPC.All.Count; i++) LookForVillager(NPC.All[i], way);
        return true;
    }

    protected override void OnDisabled() => inWay.Clear();

    /// <summary>
    /// A point that the target draws along on a leash. With the target itself, the box would move with every breath, and whatever it only just touches
    /// would come and go.
    /// </summary>
    Vector3 Steady(Vector3 target)
    {
        const float leash = 0.3f, slack = 0.05f; // the next breath may be a little deeper
        var back = steadyTarget - target;
        return back.Length() > leash ? target + back.Normalised() * (leash - slack) : steadyTarget;
    }

    void LookForNeck(BattleEntity animal, Vector3 way)
    {
        if (animal.Dino is not { Object: var body } || StaysSolid(body) || IsWaitingMount(body)) return;

        if (HidesTamed(animal)) SeeThrough(body, 1);
        else if (CrossesPicture(animal, way, isFading: Dither.ShareOf(body) > 0)) SeeThrough(body, maxDither);
    }

    /// <summary>Who tames needs the picture for himself and the animal. But he has to see who attacks him.</summary>
    bool HidesTamed(BattleEntity animal)
    {
        const float chest = 1.2f;

        if (TamingStateMachine.instance is not { IsRunning: true, dino.Object.Position: var wild }
            || animal is not { InCombat: false, Dino.dinoMeshRenderer: { } skin }) return false;

        var up = Vector3.UnitY * chest;
        return Bystanders.IsInWay(Footprint.Of(animal.Object), skin.Bounds.Max.Y, Object.Position, rider!.Object.Position + up, wild + up, depth: 1);
    }

    /// <summary>Who tames needs the picture for himself and the animal: whoever stands nearer to the camera vanishes until he is done.</summary>
    void LookForVillager(NPC villager, Vector3 way)
    {
        const float farthest = 20, height = 2, shoulders = 0.35f, near = 0.85f; // who stands beside the player hides nobody

        var (body, feet, eye) = (villager.Object, villager.Object.Position, Object.Position);
        if (!villager.Stands || Vector3.Distance(feet, eye) > farthest || StaysSolid(body)) return;

        if (TamingStateMachine.instance is { IsRunning: true, dino.Object.Position: var wild }
            && (Vector3.Dot(feet - eye, Object.Forward) < Vector3.Dot(way, Object.Forward) * near || Hides(wild))) SeeThrough(body, 1);
        else if (Hides(steadyTarget - Vector3.UnitY * (height / 2))) SeeThrough(body, maxDither);

        bool Hides(Vector3 seen) => new Bounds(feet - new Vector3(shoulders, 0, shoulders), feet + new Vector3(shoulders, height, shoulders))
            .IsCrossed(eye, Vector3.Lerp(eye, seen, near), cameraViewChecker.size.X / 2);
    }

    /// <summary>True for animals and people.</summary>
    public static bool Lives(SceneObject thing) => thing.Get<BattleEntity>() is not null || thing.Get<NPC>() is not null || thing.Get<Rider>() is not null;

    void SeeThrough(SceneObject thing, float wanted) => inWay[thing] = (wanted, inWay.GetValueOrDefault(thing).Seconds, 0);

    void Clear(SceneObject thing)
    {
        var (wanted, seconds, free) = inWay[thing];
        if (!thing.IsAlive || free >= secondsInWay)
        {
            inWay.Remove(thing);
            return;
        }
        inWay[thing] = (wanted, seconds + Time.Delta, free + Time.Delta);
        bool isPart = wanted < 1 && Lives(thing), isBeaten = thing.Get<BattleEntity>() is { IsDead: true };
        bool mayPass = isPart && seconds < secondsToPass && sinceClimb > secondsToPass && Dither.ShareOf(thing) == 0
            && rider.Alive() is { IsFighting: false } && PastOwnDino.IsHisView;
        if (!mayPass) Dither.GiveWay(thing, isBeaten ? 1 : wanted, onlyInWay: isPart && !isBeaten);
    }

    /// <summary>
    /// True if it is in the middle of the picture and clearly nearer than the player. What has faded comes back only a little farther off, or it would
    /// flicker while it breathes.
    /// </summary>
    bool CrossesPicture(BattleEntity animal, Vector3 way, bool isFading)
    {
        const float farthest = 20, nearest = 0.2f;
        const int looks = 4;
        var (near, halfWidth, halfHeight) = isFading ? (0.95f, 0.65f, 0.55f) : (0.85f, 0.55f, 0.45f);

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
        if (!Enabled || reach == 0) return;
        if (other.isTrigger || IsWaitingMount(other.Object) || StaysSolid(other.Object)) return; // the opening of a gate hides nobody

        float distance = Vector3.Distance(Object.Position, other.Bounds.ClosestPoint(Object.Position));
        if (distance > reach || targetTransform.Alive() is not { } target || Vector3.Dot(Object.Forward, target.Position - Object.Position) <= 0) return;
        SeeThrough(other.Object, Lives(other.Object) ? maxDither
            : float.Lerp(MathF.Min(maxDither, fullDither - distance / reach * fullDither), 1, VeilOf(other.Bounds, distance)));
    }

    /// <summary>1 if a thing is right before the camera, where the rest of it would lie over the whole picture like a veil.</summary>
    static float VeilOf(Bounds thing, float distance) =>
        MathF.Min(thing.Size.X, thing.Size.Z) > mostWidth ? 0 : Math.Clamp((vanishingFrom - distance) / (vanishingFrom - vanishedAt), 0, 1);

    /// <summary>True for the player's waiting mount, which <see cref="PastOwnDino"/> handles.</summary>
    bool IsWaitingMount(SceneObject thing) => rider.Alive() is { MountedDino: null, lastMountedDino: { } dino } && dino.Object == thing;

    void ChooseTarget()
    {
        var mount = rider.Alive()?.MountedDino;
        var now = targetTransform.Alive();
        if (mount is null || rider.Alive() is { mountingController.IsGettingOff: true }) targetTransform = riderHeadTransform;
        else if (now is null || now == riderHeadTransform) targetTransform = mount.Object.Get<EntityRigTracking>()?.Get(Point.TailBase);
    }

    bool StaysSolid(SceneObject thing) =>
        thing == rider.Alive()?.Object || thing == riderCollider.Alive()?.Object || thing == rider.Alive()?.MountedDino?.Object
        || thing.Get<DontDither>() is not null
        || DialogueManager.Instance is { IsRunning: true } && thing.Get<NPC>() is { isOfStory: true } // who talks is to be seen
        || rider.Alive() is { } tamer && TamingStateMachine.Faced(tamer) is { } wild && thing == wild.Object;
}
