namespace PexloGames;

/// <summary>
/// The AI of a dinosaur without a rider. It runs one state at a time, and other components change the state through it. It runs only
/// in the game of the player who owns the dinosaur.
/// </summary>
public sealed partial class DinoAI : NetBehaviour
{
    const float ownershipKnownAfter = 0.3f;
    const int dinosToPlay = 2;

    static readonly PerGame<Signal<DinoAI, Rider>> playerSpotted = new(() => new());

    /// <summary>Squared distance at which it gives up a chase. Must not be less than the distance at which it sees players.</summary>
    public float chaseDistanceSqrd = 900;
    public float detectionDistanceSqrd = 400;
    public float ignoreTargetPathDistance = 20;

    /// <summary>Squared distance within which the player can tame it.</summary>
    public float tameSqrDistance = 225;

    /// <summary>The alertness, from 0 to 1, at which it turns towards a sound.</summary>
    public float startRotatingAlertnessPercent = 0.25f;
    public float fleeRecalculateDis = 10;
    public LayerMask fleeRaycastLayerMask = LayerMask.Of("Obstacle", "Tree");
    public Template? threatOverlayPrefab;
    public AudioClip? alertedSound;
    public AudioSource? audioSource;

    DinoAIState state;
    bool initialised;
    Animator animator = null!;
    Dino dino = null!;

    /// <summary>Raised when a wild dinosaur begins to watch or attack a player.</summary>
    public static Signal<DinoAI, Rider> PlayerSpotted => playerSpotted.Value;

    public Signal<DinoAIState> StateChanged { get; } = new();

    public DinoAiState? currentAiState { get; private set; }
    public TamedState tamedState { get; private set; }
    public IDinoHome? DinoHome { get; set; }
    public ThreatOverlay? threatOverlay { get => field.Alive(); private set; }
    public RotateOnIncline? rotateOnIncline { get => field.Alive(); private set; }
    public ThreatCreatureProperties? threatCreatureProps { get => field.Alive(); private set; }

    public AngleBasedDetection? angleBasedDetection { get => field.Alive(); private set; }
    public ThreatenedBySound? alertableBySound { get => field.Alive(); private set; }
    public BattleEntity battleEntity { get; private set; } = null!;
    public NavAgent navMeshAgent { get; private set; } = null!;
    public float dinoRadius { get; private set; }
    public Vector3 spawnPos { get; private set; }
    public bool BeingTamed { get; set; }

    /// <summary>If false, it neither watches nor attacks players.</summary>
    public bool CanAttack { get; set; } = true;

    /// <summary>True until the player has heard why it comes for him. They can't strike each other before.</summary>
    public bool IsUnannounced { get; set; }

    /// <summary>True for one that waits until all is said, and for one that begins to run away. It would not defend itself, so nobody can attack it.</summary>
    public bool HoldsStill => IsUnannounced || !CanAttack && !HasLostHeart;

    /// <summary>True while it would rather run, and fights only if it is struck.</summary>
    public bool HasLostHeart { get; private set; }

    /// <summary>The time until which it ignores players, because one is no threat or has got away.</summary>
    internal double IsCuriousFrom { get; set; }

    /// <summary>True if it looks out for players.</summary>
    public bool IsCurious => CanAttack && Time.SinceStart >= IsCuriousFrom;

    /// <summary>The route that it patrols, or null.</summary>
    public CustomPatrolBehaviour? customPatrolBehaviour { get; private set; }

    /// <summary>A player who touches it.</summary>
    public SceneObject? collidedTarget { get => field.Alive(); private set; }

    /// <summary>The target that it sees or touches.</summary>
    internal SceneObject? NoticedTarget => angleBasedDetection?.Target ?? collidedTarget;

    /// <summary>The rider that it sees or touches, if it may target him.</summary>
    internal Rider? NoticedRider => NoticedTarget.Alive()?.GetAbove<Rider>() is { } rider && BasicCanTargetRider(rider) ? rider : null;

    public float WanderRadius
    {
        get
        {
            InitialiseIfNeeded();
            return patrollingState.WanderRadius;
        }
        set
        {
            InitialiseIfNeeded();
            patrollingState.WanderRadius = value;
        }
    }

    /// <summary>Ends the old state. The caller has to start the new one, because some states need parameters.</summary>
    public DinoAIState aiState
    {
        get => state;
        private set
        {
            currentAiState?.StateEnd();
            InitialiseIfNeeded();
            state = value;
            currentAiState = StateFor(value);
            StateChanged.Raise(value);
        }
    }

    public void RaisePlayerSpotted(Rider rider) => playerSpotted.Value.Raise(this, rider);

    public void InitialiseIfNeeded()
    {
        if (initialised) return;

        initialised = true;
        animator = Object.Get<Animator>()!;
        navMeshAgent = Object.Get<NavAgent>()!;
        navMeshAgent.alignsUp = false;
        dino = Object.Get<Dino>()!;
        Hear(dino.OnDinoPositionChange, OnDinoPositionChange);
        Hear(dino.OnDeath, DestroyOverlayOnDinoDeath);
        if (chaseDistanceSqrd < detectionDistanceSqrd) Debug.LogError("The chase distance can't be less than the detection distance!");
        angleBasedDetection = Object.Get<AngleBasedDetection>();
        alertableBySound = Object.Get<ThreatenedBySound>();
        angleBasedDetection?.detectionRangeSqrd = detectionDistanceSqrd;

        CreateStates();
        if (threatOverlayPrefab is { } sign && !dino.IsCopy) threatOverlay = ThreatOverlay.SpawnOver(dino, sign);
    }

    protected override void OnCreated()
    {
        threatCreatureProps = Object.Get<ThreatCreatureProperties>();
        battleEntity = Object.Get<BattleEntity>()!;
        dinoRadius = Object.Get<ITargetData>()?.Radius ?? 0;
        rotateOnIncline = Object.Get<RotateOnIncline>() ?? Object.Add<RotateOnIncline>();
    }

    protected override void OnStarted()
    {
        InitialiseIfNeeded();
        if (threatCreatureProps is { } traits)
        {
            traits.Evolution = dino.dinoBlueprint?.CurrentEvolutionLevel ?? 1;
            traits.questCreature = dino.QuestForDino is not null;
            traits.ForceAggression = dino.NPCRidden;
        }
        CanAttack = true;
        spawnPos = lastPos = Object.Position;
        After(Wait.Seconds(ownershipKnownAfter), () =>
        {
            if (netView is not { IsMine: false }) return;

            Enabled = false;
            rotateOnIncline?.Enabled = false; // its owner's game tells how it is tilted
        });
    }

    protected override void Tick()
    {
        if (!initialised) return;

        Recover();
        if (collidedTarget?.Get<Collider>() is { Enabled: false }) collidedTarget = null; // whoever charges is not heard to leave
        if (isComingToRest) ComeToRest();
        if (state != DinoAIState.Aggressive) aggressiveState.TimeSinceLastAggressive += Time.Delta;
        currentAiState?.StateUpdate();
        ShowMood();
    }

    protected override void OnDisabled()
    {
        currentAiState?.OnDisabled();
        ShowMood();
    }

    protected override void OnDestroyed()
    {
        StateChanged.Clear();
        threatOverlay?.DestroyOverlay();
    }

    protected override void OnCollisionEnter(Contact contact)
    {
        if (!Enabled || currentAiState is null || DevConsole.PlayerIsInvisible) return;

        var toucher = contact.Object;
        if (toucher.Get<Dino>() is { } otherDino && otherDino != dino && otherDino.Owner == dino.Owner) CollidedWithDino(otherDino);
        else if (toucher.Get<Rider>() is { isOtherPvPRider: false } rider && rider.MountedDino is { } mounted) CollidedWithDino(mounted);
        if (toucher.Layer == (int)Layers.Players) collidedTarget = toucher;
    }

    protected override void OnCollisionExit(Contact contact)
    {
        if (contact.Object == collidedTarget) collidedTarget = null; // also while he tames it, or has got off
    }

    /// <summary>Dinosaurs of the same home may begin a play-fight when they touch. Others make way.</summary>
    void CollidedWithDino(Dino otherDino)
    {
        InitialiseIfNeeded();
        if (StartAggressiveBehaviour(otherDino))
        {
            After(Wait.RealSeconds(AggressiveState.REACTION_TIME), aggressiveState.TargetReactAggressively);
            return;
        }
        bool isBusy = state is DinoAIState.Aggressive or DinoAIState.Injured or DinoAIState.Attacking or DinoAIState.FollowingPlayer or DinoAIState.Alerted
            || state == DinoAIState.Eating && eatingState.IsEating();
        if (isBusy) return;

        StartPatrolling();
    }

    /// <summary>Sets the fighter's combat flag from the current state.</summary>
    void ShowMood() => battleEntity.SetInCombat(Enabled && !battleEntity.IsDead && currentAiState is { IsThreatening: true });

    void OnDinoPositionChange(Dino dino)
    {
        if (dino.dinoPositionStatus != Dino.DinoPositionStatus.isInWild) customPatrolBehaviour = null;
    }

    void DestroyOverlayOnDinoDeath(Dino dino) => threatOverlay?.DestroyOverlay();
}
