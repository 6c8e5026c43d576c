namespace PexloGames;

/// <summary>A small creature that walks or flies around the player and gives him a bonus.</summary>
public sealed class Companion : Component
{
    const string LOCK_STATUS_SUFFIX = "_LockStatus";
    const float turnSpeed = 5, hurryDistance = 15, lostDistance = 50, firstPlace = 0.33f;

    /// <summary>Names the companion in saves, so it has to be unique.</summary>
    public string nickname = "";
    public bool isFlying;

    /// <summary>Its distance from the player, and how much that can vary.</summary>
    public float radius = 3, circleThickness = 1;
    public int numFidgets;
    public float moveSpeed = 4;
    public CompanionBuff Buff;

    /// <summary>Percent.</summary>
    public int BuffAmount;
    public int gemCost = 200;
    public bool startsUnlocked;

    /// <summary>Its position on the page where players change their look.</summary>
    public Vector3 tabButtonOffset, characterAppearanceUIOffset;

    /// <summary>Its scale on that page, so that wide wings fit.</summary>
    public float displayScale = 1;

    CompanionAI ai = null!;
    CompanionAnimator looks = null!;
    bool initialized;

    /// <summary>The character that it follows.</summary>
    SceneObject? leash { get => field.Alive(); set; }

    /// <summary>True if the player owns it.</summary>
    public bool Unlocked => startsUnlocked || Preferences.Plain.GetBool(nickname + LOCK_STATUS_SUFFIX);
    public NavAgent nav { get; private set; } = null!;
    public Vector3 Origin => leash?.Position ?? Object.Position;

    /// <summary>The dinosaur that its owner rides or has just left, if he is the player of this game.</summary>
    public SceneObject? Mount =>
        leash?.GetAbove<Rider>() is { } rider && (rider.MountedDino ?? rider.lastMountedDino).Alive() is { Object: { IsActive: true } mount } ? mount : null;

    public bool IsMoving => nav.DesiredVelocity != Vector3.Zero || nav.Velocity != Vector3.Zero;

    /// <summary>Where its owner stands or rides. Null in the air.</summary>
    public Vector3? OwnersGround =>
        leash?.GetAbove<Rider>() is { } rider && Navigation.Sample(rider.Object.Position, out var ground, maxDistance: 1) ? ground : null;

    Vector3 StartPlace => ai.PlaceAround(firstPlace) + Lift;
    Vector3 Lift => Vector3.UnitY * (nav.baseOffset * Object.LocalScale.Y);

    /// <summary>True if he has flown to a place to which no way leads, such as a ledge.</summary>
    bool IsCutOff => OwnersGround is { } ground && !Navigation.CanReach(Object.Position - Lift, ground, nav.CreateQueryFilter());

    public void Unlock() => Preferences.Plain.SetBool(nickname + LOCK_STATUS_SUFFIX, true);

    public void Initialize(SceneObject leash)
    {
        this.leash = leash;
        ai.SetNewRandomDestination();
        Object.Position = StartPlace;
        initialized = true;
    }

    public void Move(Vector3 destination) => nav.Destination = destination;
    public bool HasReachedDestination() => nav.HasArrived(near: 1);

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
        if (distance > lostDistance || !nav.IsOnMesh || IsCutOff) nav.Warp(StartPlace); // its owner has travelled or was moved
        if (!nav.IsOnMesh) return;

        ai.Update();
        looks.Update();
        if (!isFlying)
        {
            nav.Move(ai.StepAside() * Time.Delta);
            TurnAhead();
        }
        nav.speed = moveSpeed * (1 + Numbers.Share(0, hurryDistance, distance - radius));
    }

    void TurnAhead()
    {
        var ahead = (nav.SteeringTarget - Object.Position) with { Y = 0 };
        if (ahead.Normalised() != Vector3.Zero) Object.Rotation = Quaternion.Slerp(Object.Rotation, Turn.Look(ahead), MathF.Min(1, turnSpeed * Time.Delta));
    }
}
