namespace PexloGames;

/// <summary>A small animal that grazes, runs or flies away before the player reaches it, and returns when he has gone.</summary>
public sealed class ShyAnimal : Component
{
    const float strolls = 0.8f, roams = 4, arrivedWithin = 0.6f, safeAt = 45, looksUpWithin = 42, startlesEarlierBy = 4, flightsAreLonger = 2, highest = 9, landsWithin = 4;

    /// <summary>Acceleration and braking, in units per second squared.</summary>
    const float springsOff = 18, brakes = 9;

    /// <summary>Seconds of a runner's way that it wants between him and itself, how much faster than him it is, and seconds until it moves.</summary>
    const float headStart = 0.8f, outruns = 1.15f, longestFright = 0.5f;

    /// <summary>No two wings of a flock keep the same time.</summary>
    const float slowestBeat = 0.86f, fastestBeat = 1.16f;

    static ReadOnlySpan<float> turnsAside => [0, 40, -40, 80, -80];
    static readonly Vector2 secondsOfGrazing = new(3, 9);

    /// <summary>It lets somebody on foot who stands still come that near.</summary>
    public float runs = 9, startlesWithin = 8, flees = 26;

    /// <summary>True if it flies away.</summary>
    public bool flies;

    Animator animator = null!;
    Vector3 home, start, goal;
    float waits, startles, pace, haste, beats, hesitates, alarmed;
    OwnLuck luck;
    bool isFleeing;

    protected override void OnStarted()
    {
        animator = Object.Get<Animator>()!;
        home = start = goal = Object.Position;
        haste = runs;
        luck = new(home);
        waits = luck.Range(0, secondsOfGrazing.Y);
        startles = startlesWithin + luck.Range(0, startlesEarlierBy); // so that the animals of a group do not all start together
        hesitates = luck.Range(0, longestFright);
        beats = luck.Range(slowestBeat, fastestBeat);
    }

    protected override void Tick()
    {
        float near = Game.LocalRider is { } rider ? Vector3.Distance(rider.Object.Position, Object.Position) : float.MaxValue;
        animator.LooksAt = near < looksUpWithin && !isFleeing ? Game.LocalRider!.Object : null;
        bool isAfraid = near < looksUpWithin && Fears(Game.LocalRider!);
        if (Stroll.Distance(Object.Position, goal) > arrivedWithin)
        {
            Go();
            if (isFleeing || !isAfraid) return;
        }
        else Stay();

        if (isAfraid) Leave(Game.LocalRider!.Object.Position);
        else if (Stroll.Distance(Object.Position, home) > 2 * roams && IsHomeSafe()) SetOut(home, isHasty: flies);
        else if ((waits -= Time.Delta) < 0) Graze();
    }

    /// <summary>The bigger and the faster he comes, the sooner.</summary>
    bool Fears(Rider who)
    {
        var body = Footprint.Of((who.MountedDino?.Object).Alive() ?? who.Object);
        float speed = who.joyPawn.Speed;
        if (body.ReachFrom(Object.Position) > startles + body.Snout + speed * headStart)
        {
            alarmed = 0;
            return false;
        }
        haste = MathF.Max(runs, speed * outruns);
        return (alarmed += Time.Delta) > hesitates;
    }

    void Go()
    {
        float fastest = isFleeing ? MathF.Max(strolls, MathF.Min(haste, MathF.Sqrt(2 * brakes * Stroll.Distance(Object.Position, goal)))) : strolls;
        pace = Numbers.Toward(pace, fastest, (fastest > pace ? springsOff : brakes) * Time.Delta);
        Stroll.Toward(Object, goal, pace);
        animator.SetFloat(AnimationManager.VELY, pace / Object.LocalScale.Z);
        if (!isFleeing || !flies) return;

        float rest = Stroll.Distance(Object.Position, goal), share = rest / MathF.Max(rest, Stroll.Distance(start, goal));
        Object.Position += Vector3.UnitY * (highest * 4 * share * (1 - share));
        animator.SetBool("flying", rest > landsWithin);
    }

    void Stay()
    {
        if (isFleeing) (Object.Position, animator.speed) = (Stroll.OnGround(Object.Position), 1);
        isFleeing = false;
        pace = 0;
        animator.SetFloat(AnimationManager.VELY, 0);
    }

    /// <summary>Chooses a goal in the direction away from the player, as far as the ground allows.</summary>
    void Leave(Vector3 fromWhom)
    {
        var away = ((Object.Position - fromWhom + Object.Forward) with { Y = 0 }).Normalised() * (flies ? flees * flightsAreLonger : flees);
        foreach (float aside in turnsAside)
        {
            var place = Stroll.OnGround(Object.Position + Vector3.Transform(away, Turn.Yaw(aside)));
            if (flies ? !Navigation.Sample(place, out place, roams) : !Navigation.IsStraight(Object.Position, place, Navigation.AllAreas)) continue;

            SetOut(place, isHasty: true);
            return;
        }
    }

    void SetOut(Vector3 to, bool isHasty)
    {
        (start, goal, isFleeing) = (Object.Position, to, isHasty);
        animator.speed = isHasty && flies ? beats : 1;
        animator.SetBool("eating", false);
    }

    bool IsHomeSafe() => Game.LocalRider is not { } rider || Vector3.Distance(rider.Object.Position, home) > safeAt;

    /// <summary>Eats, or walks a few steps to another place.</summary>
    void Graze()
    {
        waits = luck.Range(secondsOfGrazing.X, secondsOfGrazing.Y);
        bool eats = luck.Range(0, 1) < 0.6f;
        animator.SetBool("eating", eats);
        if (eats) return;

        var place = Stroll.OnGround(Object.Position + Vector3.Transform(Vector3.UnitZ * luck.Range(0, roams), Turn.Yaw(luck.Range(0, 360))));
        if (Navigation.IsStraight(Object.Position, place, Navigation.AllAreas)) SetOut(place, isHasty: false);
    }
}
