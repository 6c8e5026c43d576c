namespace PexloGames;

/// <summary>A small creature that keeps the player company: it strolls or flies around him, hurries when he leaves, and does him good.</summary>
public sealed class Companion : Component
{
    const string LOCK_STATUS_SUFFIX = "_LockStatus";
    const float turnSpeed = 5, hurriesWithin = 15, lostBeyond = 50, startsAt = 0.33f;

    /// <summary>Its key in the saves: no other companion has the same.</summary>
    public string nickname = "";
    public bool isFlying;

    /// <summary>How far from the player it keeps, more or less by the thickness.</summary>
    public float radius = 3, circleThickness = 1;
    public int numFidgets;
    public float moveSpeed = 4;
    public CompanionBuff Buff;

    /// <summary>In percent.</summary>
    public int BuffAmount;
    public int gemCost = 200;
    public bool startsUnlocked;

    /// <summary>Where it stands on the screen on which players change their look.</summary>
    public Vector3 tabButtonOffset, characterAppearanceUIOffset;

    /// <summary>Wide wings must fit onto that screen.</summary>
    public float displayScale = 1;

    CompanionAI ai = null!;
    CompanionAnimator looks = null!;
    bool initialized;

    /// <summary>Whom it follows.</summary>
    SceneObject? leash { get => field.Alive(); set; }

    /// <summary>The player owns it.</summary>
    public bool Unlocked => startsUnlocked || Preferences.Plain.GetBool(nickname + LOCK_STATUS_SUFFIX);
    public NavAgent nav { get; private set; } = null!;
    public Vector3 Origin => leash?.Position ?? Object.Position;
    public bool IsMoving => nav.DesiredVelocity != Vector3.Zero || nav.Velocity != Vector3.Zero;

    Vector3 StartPlace => ai.PlaceAround(startsAt) + Vector3.UnitY * (nav.baseOffset * Object.LocalScale.Y);

    public void Unlock() => Preferences.Plain.SetBool(nickname + LOCK_STATUS_SUFFIX, true);

    public void Initialize(SceneObject leash)
    {
        this.leash = leash;
        ai.SetNewRandomDestination();
        Object.Position = StartPlace;
        initialized = true;
    }

    public void Move(Vector3 destination) => nav.Destination = destination;
    public bool HasReachedDestination() => !nav.IsPathPending && nav.RemainingDistance < 1;

    protected override void OnCreated()
    {
        nav = Object.Get<NavAgent>()!;
        nav.Enabled = false;
        nav.turnsObject = isFlying;
        looks = new(this, Object.Get<Animator>()!);
        ai = new(this);
    }

    protected override void OnStarted() => nav.Enabled = true;

    protected override void Tick()
    {
        if (!initialized) return;

        float distance = (Object.Position - Origin).x0z().Length();
        if (distance > lostBeyond || !nav.IsOnMesh) nav.Warp(StartPlace); // the player has travelled
        if (!nav.IsOnMesh) return;

        ai.Update();
        looks.Update();
        if (!isFlying) TurnAhead();
        nav.speed = moveSpeed * (1 + Numbers.Share(0, hurriesWithin, distance - radius));
    }

    void TurnAhead()
    {
        var ahead = (nav.SteeringTarget - Object.Position) with { Y = 0 };
        if (ahead.Normalised() != Vector3.Zero) Object.Rotation = Quaternion.Slerp(Object.Rotation, Turn.Look(ahead), MathF.Min(1, turnSpeed * Time.Delta));
    }
}
