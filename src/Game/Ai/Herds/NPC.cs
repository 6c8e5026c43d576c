namespace PexloGames;

/// <summary>A person that the game controls. Some ride wild dinosaurs.</summary>
public sealed class NPC : Component
{
    const float distanceToDino = 2;

    /// <summary>He holds on while his falling dinosaur staggers, and looks round before he runs away.</summary>
    const float secondsOfStagger = 0.45f, secondsToLook = 0.4f;

    static readonly PerGame<List<NPC>> all = new(() => []);

    /// <summary>True if the camera turns to this person when the story is about him.</summary>
    public bool isOfStory;

    /// <summary>True if he is only thrown off when his dinosaur falls, and runs away. Others die with it.</summary>
    public bool getsUp;

    bool isRider;
    IKHandler ikHandler = null!;
    SinkAndDestroy sinkAndDestoy = null!;

    /// <summary>All such people in the game.</summary>
    public static IReadOnlyList<NPC> All => all.Value;

    public Animator animator { get; private set; } = null!;

    /// <summary>True if he stands on the ground, where others have to walk round him.</summary>
    public bool Stands => !isRider && Object.IsActive;

    Dino? mountedDino { get => field.Alive(); set; }

    /// <summary>Puts the person on a dinosaur, where he stays.</summary>
    public void MountDino(Dino dino)
    {
        if (isRider) return;

        isRider = true;
        mountedDino = dino;
        Object.SetParent(dino.saddleNodeNPC, keepWorldPlace: false);
        (Object.LocalPosition, Object.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        animator.SetBool(AnimationManager.ON_DINO, true);
        animator.keepsState = true; // otherwise he would stand up whenever the dinosaur is hidden for a while
        dino.ToggleSaddle(true);
        dino.NPCRidden = true;
        Hear(dino.battleEntity?.OnDeath, HandleDinoDeath);
        Hold(dino);
    }

    public void HandleDinoDeath(BattleEntity battleEntity)
    {
        Unhear(battleEntity.OnDeath, HandleDinoDeath);
        if (getsUp)
        {
            Start(RunAway());
            return;
        }
        UnmountFromDino();
        Kill();
    }

    public void UnmountFromDino()
    {
        if (mountedDino is not { } dino) return;

        Object.SetParent(null);
        var (aside, ahead) = (dino.Object.Right, dino.Object.Forward);
        Object.Position = LandingPlace.OnWalkableGround(dino.Object.Position + aside * distanceToDino);
        Object.Rotation = Turn.Look(aside + ahead);
        Hold(null);
    }

    public void Kill()
    {
        animator.SetBool(AnimationManager.DEAD, true);
        sinkAndDestoy.SinkAndDestroyObj();
    }

    protected override void OnCreated()
    {
        animator = Object.Get<Animator>()!;
        ikHandler = Object.Get<IKHandler>()!;
        sinkAndDestoy = Object.Get<SinkAndDestroy>()!;
    }

    protected override void OnEnabled() => all.Value.Add(this);
    protected override void OnDisabled() => all.Value.Remove(this);

    protected override void Tick()
    {
        if (mountedDino?.AI is not { } mind) return;

        animator.SetFloat(AnimationManager.VELX, mind.Velocity.X);
        animator.SetFloat(AnimationManager.VELY, mind.Velocity.Y);
    }

    IEnumerator<Wait> RunAway()
    {
        yield return Wait.Seconds(secondsOfStagger);
        if (mountedDino is not { } dino) yield break;

        Object.SetParent(null);
        Hold(null);
        animator.SetTrigger(AnimationManager.THROWN);
        var fall = new RiderClimb(animator);
        fall.FallOff(dino.Object, dino.headJoint.Alive() ?? dino.Object, Camera.Main!.Object.Position - dino.Object.Position);
        yield return Wait.Seconds(animator.GetLengthOfClip("Thrown"));
        fall.Stop();
        mountedDino = null;
        animator.SetBool(AnimationManager.ON_DINO, false);
        (Object.Position, Object.Rotation) = (Stroll.OnGround(Object.Position), Turn.Yaw(Turn.Angles(Object.Rotation).Y));
        yield return Wait.Seconds(secondsToLook);
        Object.Add<Departure>();
        Hear(Object.GetBelow<SkinnedRenderer>()!.Object.Add<VisibilityDetector>().VisibilityChanged, isVisible =>
        {
            if (!isVisible) Objects.Destroy(Object);
        });
    }

    void Hold(Dino? dino)
    {
        ikHandler.leftFootTarget = dino?.leftFootPoint;
        ikHandler.rightFootTarget = dino?.rightFootPoint;
        ikHandler.leftHandTarget = dino?.leftHandPoint;
        ikHandler.rightHandTarget = dino?.rightHandPoint;
    }
}
