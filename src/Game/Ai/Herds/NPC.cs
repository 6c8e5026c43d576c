namespace PexloGames;

/// <summary>A person whom nobody plays. Some ride wild dinosaurs.</summary>
public sealed class NPC : Component
{
    const float besideDino = 2;

    static readonly PerGame<List<NPC>> all = new(() => []);

    /// <summary>The view turns to him when the story speaks of him.</summary>
    public bool isOfStory;

    bool isRider;
    IKHandler ikHandler = null!;
    SinkAndDestroy sinkAndDestoy = null!;

    /// <summary>Those in the game now.</summary>
    public static IReadOnlyList<NPC> All => all.Value;

    public Animator animator { get; private set; } = null!;

    /// <summary>On his own feet, in the way of others.</summary>
    public bool Stands => !isRider && Object.IsActive;

    Dino? mountedDino { get => field.Alive(); set; }

    /// <summary>A rider stays with his dinosaur.</summary>
    public void MountDino(Dino dino)
    {
        if (isRider) return;

        (isRider, mountedDino) = (true, dino);
        Object.SetParent(dino.saddleNodeNPC, keepWorldPlace: false);
        (Object.LocalPosition, Object.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        animator.SetBool(AnimationManager.ON_DINO, true);
        animator.keepsState = true; // whatever hides the dinosaur for a while hides him, too
        dino.ToggleSaddle(true);
        dino.NPCRidden = true;
        if (dino.battleEntity is { } fighter) fighter.OnDeath += HandleDinoDeath;
        Hold(dino);
    }

    public void HandleDinoDeath(BattleEntity battleEntity)
    {
        battleEntity.OnDeath -= HandleDinoDeath;
        UnmountFromDino();
        Kill();
    }

    public void UnmountFromDino()
    {
        if (mountedDino is not { } dino) return;

        Object.SetParent(null);
        var (aside, ahead) = (dino.Object.Right, dino.Object.Forward);
        Object.Position = dino.Object.Position + aside * besideDino;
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

    protected override void OnDestroyed()
    {
        if (mountedDino?.battleEntity is { } fighter) fighter.OnDeath -= HandleDinoDeath;
    }

    void Hold(Dino? dino)
    {
        ikHandler.leftFootTarget = dino?.leftFootPoint;
        ikHandler.rightFootTarget = dino?.rightFootPoint;
        ikHandler.leftHandTarget = dino?.leftHandPoint;
        ikHandler.rightHandTarget = dino?.rightHandPoint;
    }
}
