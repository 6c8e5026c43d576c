namespace PexloGames;

/// <summary>A person in the world who works, rests and can walk between two places. He looks at the player and greets him.</summary>
public sealed class Villager : Component
{
    const float pace = 1.25f, arrivalDistance = 0.3f, turnSpeed = 140, noticeDistance = 15, greetingDistance = 9, secondsBetweenGreetings = 40, secondsBetweenLooks = 12, workDistance = 60;

    static readonly Vector2 secondsOfWork = new(9, 22), secondsOfRest = new(1.5f, 5), secondsToBreath = new(2.5f, 8);

    /// <summary>The range of the speed of his work, which changes after every pause.</summary>
    static readonly Vector2 workSpeed = new(0.82f, 1.15f);

    /// <summary>
    /// The animator's parameter for his work. The state with "Rest" added to its name is played in his pauses. If it is empty, he stands
    /// idle.
    /// </summary>
    public string works = "";

    /// <summary>The second place, relative to where he stands in the scene.</summary>
    public Vector3 goesTo;

    Animator animator = null!;
    Vector3 home, away, goal;
    Quaternion facing;
    string rests = "";
    float restLasts;
    float waits, breathes, greeted = -secondsBetweenGreetings, lookedUp = -secondsBetweenLooks;
    bool isWorking;
    OwnLuck luck;

    protected override void OnStarted()
    {
        animator = Object.Get<Animator>()!;
        home = goal = Object.Position;
        facing = Object.Rotation;
        rests = works + " Rest";
        restLasts = animator.GetLengthOfClip("Rest");
        away = Object.PointToWorld(goesTo);
        luck = new(home);
        waits = luck.Range(0, secondsOfRest.Y);
    }

    protected override void Tick()
    {
        bool isWalking = Stroll.Distance(Object.Position, goal) > arrivalDistance;
        LookAround(isWalking);
        if (isWalking && IsHeldUp()) animator.SetFloat(AnimationManager.VELY, 0);
        else if (isWalking) Walk();
        else if ((waits -= Time.Delta) < 0) GoOn();
        else if (isWorking && (breathes -= Time.Delta) < 0) Breathe();
    }

    void LookAround(bool isWalking)
    {
        float distance = Game.LocalRider is { } rider ? Vector3.Distance(rider.Object.Position, Object.Position) : float.MaxValue;
        bool isNoticed = distance < noticeDistance;
        animator.LooksAt = isNoticed ? Game.LocalRider!.Object : null;
        if (isWalking) return;

        // Whom he greets he faces; his work he faces as he was put.
        bool isGreeting = isNoticed && !isWorking && Time.SinceStart - greeted < secondsOfRest.Y;
        var wanted = isGreeting ? Turn.Look((Game.LocalRider!.Object.Position - Object.Position) with { Y = 0 }) : facing;
        Object.Rotation = Turn.Toward(Object.Rotation, wanted, turnSpeed * Time.Delta);

        if (distance < greetingDistance && Time.SinceStart - greeted >= secondsBetweenGreetings)
        {
            greeted = (float)Time.SinceStart;
            Work(false);
            animator.Play("StopDino");
        }
        else if (isWorking && isNoticed && Time.SinceStart - lookedUp >= secondsBetweenLooks) Breathe();
        if (isNoticed) lookedUp = (float)Time.SinceStart;
    }

    /// <summary>True if somebody stands in his way, such as the player's dinosaur. He waits until it is free.</summary>
    bool IsHeldUp()
    {
        const float farthest = 12, elbowRoom = 0.5f;

        var here = Object.Position;
        var next = here + ((goal - here) with { Y = 0 }).Normalised() * elbowRoom;
        var all = BattleEntity.All;
        for (int i = 0; i < all.Count; i++) // costs no memory
        {
            var other = all[i];
            if (other.IsDead || !other.Object.IsActive || Stroll.Distance(other.Object.Position, here) > farthest) continue;

            if (Blocks(Footprint.Of(other.Object)) || other.Dino is not null && Footprint.TailOf(other.Object) is { } tail && Blocks(tail)) return true;
        }
        return false;

        bool Blocks(in Footprint body) => body.DistanceTo(next) is var distance && distance < elbowRoom && distance < body.DistanceTo(here);
    }

    void Walk()
    {
        animator.speed = 1;
        Stroll.Toward(Object, goal, pace);
        facing = Object.Rotation;
        animator.SetFloat(AnimationManager.VELY, pace);
    }

    /// <summary>Changes between work and rest. After work he walks to his other place. He works only if the player is near enough to see it.</summary>
    void GoOn()
    {
        animator.SetFloat(AnimationManager.VELY, 0);
        if (isWorking && goesTo != Vector3.Zero) goal = goal == home ? away : home;
        Work(!isWorking && Game.LocalRider is { } rider && Vector3.Distance(rider.Object.Position, Object.Position) < workDistance);
    }

    void Work(bool on)
    {
        isWorking = on;
        var seconds = on && works.Length > 0 ? secondsOfWork : secondsOfRest;
        waits = luck.Range(seconds.X, seconds.Y);
        breathes = luck.Range(secondsToBreath.X, secondsToBreath.Y);
        animator.speed = 1;
        if (works.Length > 0) animator.SetBool(works, on);
    }

    /// <summary>Interrupts his work for a moment: he wipes his brow or looks round, and continues at another speed.</summary>
    void Breathe()
    {
        const float softly = 0.35f, looksRound = 0.45f;

        breathes = restLasts + luck.Range(secondsToBreath.X, secondsToBreath.Y);
        if (works.Length == 0) return;

        animator.speed = luck.Range(workSpeed.X, workSpeed.Y);
        animator.CrossFade(rests, softly, luck.Range(0, 1) < 0.5f ? 0 : looksRound);
    }
}
