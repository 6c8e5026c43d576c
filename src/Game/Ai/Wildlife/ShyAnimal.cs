namespace PexloGames;

/// <summary>A small animal that grazes, runs or flies away before the player reaches it, and returns when he has gone.</summary>
public sealed class ShyAnimal : Component
{
    const float walkSpeed = 0.8f, grazingRadius = 4, arrivalDistance = 0.6f, safeDistance = 45, noticeDistance = 42, startleVariation = 4, flightFactor = 2, landingDistance = 4;

    /// <summary>Acceleration and braking, in units per second squared.</summary>
    const float acceleration = 18, deceleration = 9;

    /// <summary>
    /// The distance it keeps from a moving player, in seconds of his way; its speed as a multiple of his; and the longest delay before it
    /// flees.
    /// </summary>
    const float secondsAhead = 0.8f, speedFactor = 1.15f, mostSecondsToReact = 0.5f;

    /// <summary>The speed of the wing beats varies, so that a flock does not move in step.</summary>
    const float slowestBeat = 0.86f, fastestBeat = 1.16f;

    /// <summary>A flock spreads out in the air, or they would fly through each other's wings.</summary>
    const float lowest = 6, highest = 13, mostAside = 32;

    static ReadOnlySpan<float> turnsAside => [0, 40, -40, 80, -80];
    static readonly Vector2 secondsOfGrazing = new(3, 9);

    /// <summary>startlesWithin is the distance at which it flees from a player who stands still on foot.</summary>
    public float runs = 9, startlesWithin = 8, flees = 26;

    /// <summary>True if it flies away.</summary>
    public bool flies;

    Animator animator = null!;
    Vector3 home, start, goal;
    float waits, startles, pace, haste, beats, hesitates, alarmed, flightHeight, flightAngle;
    OwnLuck luck;
    bool isFleeing;

    /// <summary>All small animals around a place leave it.</summary>
    public static void Startle(Vector3 place)
    {
        foreach (var one in Objects.All<ShyAnimal>())
            if (Stroll.Distance(one.Object.Position, place) < noticeDistance) one.Leave(place);
    }

    protected override void OnStarted()
    {
        animator = Object.Get<Animator>()!;
        home = start = goal = Object.Position;
        haste = runs;
        luck = new(home);
        waits = luck.Range(0, secondsOfGrazing.Y);
        startles = startlesWithin + luck.Range(0, startleVariation); // so that the animals of a group do not all start together
        hesitates = luck.Range(0, mostSecondsToReact);
        beats = luck.Range(slowestBeat, fastestBeat);
        if (flies) (flightHeight, flightAngle) = (luck.Range(lowest, highest), luck.Range(-mostAside, mostAside));
    }

    protected override void Tick()
    {
        float near = Game.LocalRider is { } rider ? Vector3.Distance(rider.Object.Position, Object.Position) : float.MaxValue;
        animator.LooksAt = near < noticeDistance && !isFleeing ? Game.LocalRider!.Object : null;
        bool isAfraid = near < noticeDistance && Fears(Game.LocalRider!);
        if (Stroll.Distance(Object.Position, goal) > arrivalDistance)
        {
            Go();
            if (isFleeing || !isAfraid) return;
        }
        else Stay();

        if (isAfraid) Leave(Game.LocalRider!.Object.Position);
        else if (Stroll.Distance(Object.Position, home) > 2 * grazingRadius && IsHomeSafe()) SetOut(home, isHasty: flies);
        else if ((waits -= Time.Delta) < 0) Graze();
    }

    /// <summary>True if the player is too near. The distance grows with the size and speed of his mount.</summary>
    bool Fears(Rider who)
    {
        var body = Footprint.Of((who.MountedDino?.Object).Alive() ?? who.Object);
        float speed = who.joyPawn.Speed;
        if (body.ReachFrom(Object.Position) > startles + body.Snout + speed * secondsAhead)
        {
            alarmed = 0;
            return false;
        }
        haste = MathF.Max(runs, speed * speedFactor);
        return (alarmed += Time.Delta) > hesitates;
    }

    void Go()
    {
        float fastest = isFleeing ? MathF.Max(walkSpeed, MathF.Min(haste, MathF.Sqrt(2 * deceleration * Stroll.Distance(Object.Position, goal)))) : walkSpeed;
        pace = Numbers.Toward(pace, fastest, (fastest > pace ? acceleration : deceleration) * Time.Delta);
        Stroll.Toward(Object, goal, pace);
        animator.SetFloat(AnimationManager.VELY, pace);
        if (!isFleeing || !flies) return;

        float rest = Stroll.Distance(Object.Position, goal), share = rest / MathF.Max(rest, Stroll.Distance(start, goal));
        Object.Position += Vector3.UnitY * (flightHeight * 4 * share * (1 - share));
        animator.SetBool("flying", rest > landingDistance);
    }

    void Stay()
    {
        if (isFleeing)
        {
            Object.Position = Stroll.OnGround(Object.Position);
            animator.speed = 1;
        }
        isFleeing = false;
        pace = 0;
        animator.SetFloat(AnimationManager.VELY, 0);
    }

    /// <summary>Chooses a goal in the direction away from the player, as far as the ground allows.</summary>
    void Leave(Vector3 fromWhom)
    {
        var away = ((Object.Position - fromWhom + Object.Forward) with { Y = 0 }).Normalised() * (flies ? flees * flightFactor : flees);
        foreach (float aside in turnsAside)
        {
            var place = Stroll.OnGround(Object.Position + Vector3.Transform(away, Turn.Yaw(aside + flightAngle)));
            if (flies ? !Navigation.Sample(place, out place, grazingRadius) : !Navigation.IsStraight(Object.Position, place, Navigation.AllAreas)) continue;

            SetOut(place, isHasty: true);
            return;
        }
    }

    void SetOut(Vector3 to, bool isHasty)
    {
        start = Object.Position;
        goal = to;
        isFleeing = isHasty;
        animator.speed = isHasty && flies ? beats : 1;
        animator.SetBool("eating", false);
    }

    bool IsHomeSafe() => Game.LocalRider is not { } rider || Vector3.Distance(rider.Object.Position, home) > safeDistance;

    /// <summary>Eats, or walks a few steps to another place.</summary>
    void Graze()
    {
        waits = luck.Range(secondsOfGrazing.X, secondsOfGrazing.Y);
        bool eats = luck.Range(0, 1) < 0.6f;
        animator.SetBool("eating", eats);
        if (eats) return;

        var place = Stroll.OnGround(Object.Position + Vector3.Transform(Vector3.UnitZ * luck.Range(0, grazingRadius), Turn.Yaw(luck.Range(0, 360))));
        if (Navigation.IsStraight(Object.Position, place, Navigation.AllAreas)) SetOut(place, isHasty: false);
    }
}
