namespace PexloGames;

/// <summary>A person in the world who works, rests and can walk between two places. He looks at the player and greets him.</summary>
public sealed class Villager : Component
{
    const float pace = 1.25f, arrivedWithin = 0.3f, noticesWithin = 15, greetsWithin = 9, greetsAgainAfter = 40, worksWithin = 60;

    static readonly Vector2 secondsOfWork = new(5, 11), secondsOfRest = new(1.5f, 4);

    /// <summary>The flag of the animator that has him work; none lets him stand about.</summary>
    public string works = "";

    /// <summary>The second place, relative to where he stands in the scene.</summary>
    public Vector3 goesTo;

    Animator animator = null!;
    Vector3 home, away, goal;
    float waits, greeted = -greetsAgainAfter;
    bool isWorking;
    OwnLuck luck;

    protected override void OnStarted()
    {
        animator = Object.Get<Animator>()!;
        home = goal = Object.Position;
        away = Object.PointToWorld(goesTo);
        luck = new(home);
        waits = luck.Range(0, secondsOfRest.Y);
    }

    protected override void Tick()
    {
        bool isWalking = Stroll.Distance(Object.Position, goal) > arrivedWithin;
        LookAround(isWalking);
        if (isWalking) Walk();
        else if ((waits -= Time.Delta) < 0) GoOn();
    }

    void LookAround(bool isWalking)
    {
        float distance = Game.LocalRider is { } rider ? Vector3.Distance(rider.Object.Position, Object.Position) : float.MaxValue;
        animator.LooksAt = distance < noticesWithin ? Game.LocalRider!.Object : null;
        if (isWalking || distance > greetsWithin || Time.SinceStart - greeted < greetsAgainAfter) return;

        greeted = (float)Time.SinceStart;
        Work(false);
        animator.Play("StopDino");
    }

    void Walk()
    {
        Stroll.Toward(Object, goal, pace);
        animator.SetFloat(AnimationManager.VELY, pace);
    }

    /// <summary>Changes between work and rest. After work he walks to his other place. He works only if the player is near enough to see it.</summary>
    void GoOn()
    {
        animator.SetFloat(AnimationManager.VELY, 0);
        if (isWorking && goesTo != Vector3.Zero) goal = goal == home ? away : home;
        Work(!isWorking && Game.LocalRider is { } rider && Vector3.Distance(rider.Object.Position, Object.Position) < worksWithin);
    }

    void Work(bool on)
    {
        isWorking = on;
        var seconds = on && works.Length > 0 ? secondsOfWork : secondsOfRest;
        waits = luck.Range(seconds.X, seconds.Y);
        if (works.Length > 0) animator.SetBool(works, on);
    }
}
