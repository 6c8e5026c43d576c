namespace PexloGames;

/// <summary>
/// The character of a player: the local one, or the copy of another one. Other code uses this class, which passes the calls on to the
/// part that is responsible.
/// </summary>
[Order(Created = 1)]
public sealed partial class Rider : Component
{
    static readonly PerGame<int> lastMountedDino_ = new(() => -1);

    public MovementProfile movementProfile = null!;
    public SceneObject baseModelRef = null!;
    public Animator riderAnim = null!;
    public IKHandler ikHandler = null!;
    public MovingSoundMaker movingSoundMaker = null!;
    public ArmReach rigIK = null!;
    public PvPPlayer pvpPlayer = null!;
    public MountingController mountingController = null!;

    /// <summary>The habitat from which the last mounted dinosaur came, or -1.</summary>
    public int lastWithdrawnHabitatID { get; set; } = -1;

    /// <summary>The ID of the dinosaur that was mounted last, or -1. It is kept when the player's object is created again.</summary>
    public static int lastMountedDinoID
    {
        get => lastMountedDino_.Value;
        set => lastMountedDino_.Value = value;
    }

    public Signal OnMountedDinoChanged => mountingController.OnMountedDinoChanged;

    public Signal<SceneObject?> OnTargetChanged => riderTargettingController.OnTargetChanged;

    public Signal OnPlayerRespawned => riderCombat.OnPlayerRespawned;

    public Signal<Rider> OnPlayerKilled => riderCombat.OnPlayerKilled;

    public Signal<Dino> OnPlayerDinoKilled => riderCombat.OnPlayerDinoKilled;

    public Signal<bool> OnInCombatChanged => riderCombat.OnInCombatChanged;

    /// <summary>
    /// Raised before he is put elsewhere, or into or out of a saddle, whoever does it: a journey, a defeat, another team, a film. What leads,
    /// holds or carries him hears it and ends.
    /// </summary>
    public Signal Displaced { get; } = new();
    internal void Uproot() => Displaced.Raise();

    /// <summary>Raised when the rider begins an action on a target.</summary>
    public Signal<ITargettable> OnStartActionOnTarget { get; } = new();
    internal void TellOfAction(ITargettable target) => OnStartActionOnTarget.Raise(target);

    /// <summary>How far the attack on the current target was charged, from 0 to 1.</summary>
    public float AttackChargeAmount { get; set; }

    // The parts of the rider
    public RiderWhistle riderWhistle { get; private set; } = null!;
    public WaitingMount waitingMount { get; private set; } = null!;
    public RiderLeadController riderLeadController { get; private set; } = null!;
    public RiderResourceGathering riderResourceGathering { get; private set; } = null!;
    public RiderLockOn riderLockOn { get; private set; } = null!;
    public RiderDrinking? riderDrinking { get; private set; }
    public RiderLeap riderLeap { get; private set; } = null!;
    public RiderCombat riderCombat { get; private set; } = null!;

    /// <summary>Only set for the local player.</summary>
    public RiderAbilityPerforming? riderAbilityPerforming { get; private set; }

    public RiderPlayAsDino riderPlayAsDino { get; private set; } = null!;
    public RiderNetworking riderNetworking { get; private set; } = null!;
    public RiderTargettingController riderTargettingController { get; private set; } = null!;
    public TargetActionAI targetActionAI { get; private set; } = null!;
    public JoypawnMovestyleChanger joypawnMovestyleChanger { get; private set; } = null!;
    public ThreatCreatureProperties threatCreatureProps { get; private set; } = null!;

    public SkinnedRenderer? riderRenderer { get; set; }
    public EntityRigTracking trackingPoints { get; private set; } = null!;
    public SceneObject? itemHoldRight { get; private set; }
    public SceneObject? leftHand { get; private set; }
    public SceneObject? rightHand { get; private set; }
    public ArmReach RigIK => rigIK;

    /// <summary>The animator of the mount.</summary>
    public Animator? dinoAnimator { get => field.Alive(); set; }

    public PlayerNameOverlay? playerNameOverlay { get => field.Alive(); private set; }
    public ActionUI? riderActionUI { get => field.Alive(); private set; }
    public MainViewNavigator? MainViewNavigator { get => field.Alive(); private set; }
    public JoypawnInputController? joypawnInputController { get => field.Alive(); private set; }

    public JoyPawn joyPawn => field.Alive() ?? (field = Object.Get<JoyPawn>()!);
    public NavAgent riderNavAgent => field.Alive() ?? (field = Object.Get<NavAgent>()!);

    public NetView? netView => riderNetworking.netView.Alive();
    public Dino? MountedDino => mountingController.MountedDino.Alive();
    public Dino? lastMountedDino => mountingController.lastMountedDino.Alive();
    public bool isInTransition => mountingController.isInTransition;

    /// <summary>False also while he gets on or off.</summary>
    public bool IsOnFoot => MountedDino is null && !isInTransition;

    /// <summary>The direction in which he stands or rides. In the saddle he sways, and then it is the one of his mount.</summary>
    public Vector3 Ahead => (MountedDino?.Object ?? riderAnim.Object).Forward;

    public bool PlayingAsDino => riderPlayAsDino.PlayingAsDino;
    public Dino? followingDino => riderLeadController.followingDino.Alive();
    public BattleEntity battleEntity => riderCombat.battleEntity;
    public BattleEntity CurrentBattleEntity => riderCombat.CurrentBattleEntity;

    /// <summary>True while he fights, on foot or through his mount. Everybody who wants to know it asks here.</summary>
    public bool IsFighting => CurrentBattleEntity.Alive() is { InCombat: true };

    /// <summary>True while he fights, and until he has let go of the button after it.</summary>
    public bool StillStrikes => CurrentBattleEntity.Alive() is { StillStrikes: true };

    /// <summary>True while somebody is after him or his mount. He fights on for a while when nobody is.</summary>
    public bool IsAttacked => CurrentBattleEntity.Alive() is { IsBeingTargetted: true };

    /// <summary>His look, which belongs to his figure.</summary>
    public NetCharacterAppearance? Look => riderAnim.Alive()?.Object.GetBelow<NetCharacterAppearance>(alsoInactive: true);

    /// <summary>True for the rider himself and for his mount.</summary>
    public bool IsBody(SceneObject thing) => thing == Object || thing == MountedDino?.Object;

    public bool isOtherPvPRider => riderCombat.isOtherPvPRider;
    public bool lockedOn => riderLockOn.lockedOn;

    public void Mount(Dino dinoToMount) => mountingController.Mount(dinoToMount);
    public void MountInstant(Dino dinoToMount) => mountingController.MountInstant(dinoToMount);

    public void Dismount() => mountingController.Dismount();
    public void DismountInstant() => mountingController.DismountInstant();
    public void Unmounted() => mountingController.Unmounted();
    public void Mounted() => mountingController.Mounted();
    public void ToggleLead() => riderLeadController.ToggleLead();
    public void StartLeading(Dino dino) => riderLeadController.StartLeading(dino);
    public void StopLeading() => riderLeadController.StopLeading();
    public void Whistle() => riderWhistle.Whistle();

    /// <summary>Changes only this game.</summary>
    public void SetPlayingAsDino(bool asDino, Dino? dino) => riderPlayAsDino.SetPlayingAsDino(asDino, dino);

    /// <summary>Also tells the other players.</summary>
    public void SetPlayingAsDino(bool asDino) => riderPlayAsDino.SetPlayingAsDino(asDino);

    public void LockOnTarget(ITargettable target) => riderLockOn.LockOnTarget(target);
    public void LockOff() => riderLockOn.LockOff();
    public void SetBattleEntityToDinoBattleEntity(Dino dinoToMount) => riderCombat.SetBattleEntityToDinoBattleEntity(dinoToMount);
    public void ResetBattleEntityToRiders() => riderCombat.ResetBattleEntityToRiders();
    public void Revive() => riderCombat.Revive();
    public void DefeatedDino(Dino dino) => riderCombat.DefeatedDino(dino);
    public void PerformAbilityAtIndex(int index) => riderAbilityPerforming?.PerformAbilityAtIndex(index);
    public void MoveToTargetAndPerformAbility(Ability ability, BattleEntity targetBattleEntity) => riderAbilityPerforming?.MoveToTargetAndPerformAbility(ability, targetBattleEntity);
    public void GoGatherResource(CraftingResource resource) => riderResourceGathering.GoGatherResource(resource);
    public void Leap(SceneObject start, SceneObject end) => riderLeap.Over(start, end);
    public void PerformDrink(TargettableWater targettableWater) => riderDrinking?.PerformDrink(targettableWater);
    public void StartSneakButtonPrompt(Func<bool> shouldSneak) => joypawnMovestyleChanger.StartSneakButtonPrompt(shouldSneak);

    public void SetCanMove(bool active)
    {
        joyPawn.CanMove = active;
        if (!active) joyPawn.StopMoving();
    }

    public void ToggleRiderNavMeshAgent(bool enable) => joyPawn.EnableAgent(enable);

    /// <summary>Connects the buttons of the interface with the abilities of the mount.</summary>
    public void SetActionUI(ActionUI riderActionUI)
    {
        this.riderActionUI = riderActionUI;
        riderActionUI.ToggleAbilityButtons(false);
        Hear(riderActionUI.abilityButtonPressed, PerformAbilityAtIndex);
    }

    /// <summary>Stops the animator of a model that is only used in conversations.</summary>
    public void DisableDialogueAnimator()
    {
        if (baseModelRef.Get<Animator>() is { } animator && animator != riderAnim) animator.Enabled = false;
    }

    /// <summary>Called once for the local player when the main scene starts.</summary>
    public void Initialize(JoypawnInputController joypawnInputController, MainViewNavigator mainViewNavigator, MovestyleUI movestyleUI)
    {
        MainViewNavigator = mainViewNavigator;
        movestyleUI.Initialise(joyPawn, this);
        joypawnMovestyleChanger.Initialize(movestyleUI);
        targetActionAI.Initialize(joypawnInputController, mainViewNavigator);
        riderAbilityPerforming = new RiderAbilityPerforming(this);
        this.joypawnInputController = joypawnInputController;
        DisableDialogueAnimator();
    }

    /// <summary>Lets the player play as the dinosaur at once, with an invisible rider.</summary>
    public void BecomeDinoInstant(Dino dinoToBecome)
    {
        if (NetworkRoomInfo.IsPvPRoom)
        {
            mountingController.OnBecomeDino(dinoToBecome);
            riderNetworking.OnBecameDino();
        }
        else mountingController.BecomeDino(dinoToBecome);
    }

    protected override void OnCreated()
    {
        riderNetworking = Object.Get<RiderNetworking>()!;
        riderTargettingController = Object.Get<RiderTargettingController>()!;
        targetActionAI = Object.Get<TargetActionAI>()!;
        threatCreatureProps = Object.Get<ThreatCreatureProperties>()!;
        joypawnMovestyleChanger = Object.Get<JoypawnMovestyleChanger>()!;
        riderPlayAsDino = Object.Get<RiderPlayAsDino>()!;
        riderRenderer = Object.GetBelow<SkinnedRenderer>();
        trackingPoints = Object.GetBelow<EntityRigTracking>()!;

        riderWhistle = new RiderWhistle(this);
        waitingMount = new WaitingMount(this);
        riderLeadController = new RiderLeadController(this);
        riderResourceGathering = new RiderResourceGathering(this);
        riderLockOn = new RiderLockOn(this);
        riderDrinking = new RiderDrinking(this);
        riderLeap = new RiderLeap(this);
        riderCombat = new RiderCombat(this);
    }

    protected override void OnStarted()
    {
        if (netView is null or { IsMine: true } or { OwnerNumber: 0 }) StartAsLocal();
        else StartAsCopy();
    }

    void StartAsLocal()
    {
        joyPawn.MovementProfile = movementProfile;
        movingSoundMaker.movingSoundMakerInput = joyPawn;
        movingSoundMaker.allowEnable = true;
        movingSoundMaker.Enabled = true;
        leftHand = trackingPoints.Get(Point.LeftHand);
        rightHand = trackingPoints.Get(Point.RightHand);
        itemHoldRight = trackingPoints.Get(Point.ItemRHand);
    }

    /// <summary>Prepares the copy of another player's rider, which is moved by received positions.</summary>
    void StartAsCopy()
    {
        riderNavAgent.Enabled = false;
        if (Object.Get<CharacterController>() is { } controller) controller.Enabled = false;
        joyPawn.Enabled = false;
        if (Object.GetBelow<SoundMaker>() is { } steps) steps.Enabled = false;
        Enabled = false;
        playerNameOverlay = PlayerNameManager.Instance?.SetupRiderNameOvelay(this);
        if (netView is { OwnerNumber: > 0 and var number }) PlayerSpawner.instance?.MakeRoomFor(number);
    }

    protected override void Tick()
    {
        // The rider's animation follows the speed of the dinosaur.
        if (dinoAnimator is { } dino && MountedDino is not null && joyPawn.CanMove)
        {
            riderAnim.SetFloat(AnimationManager.VELX, dino.GetFloat(AnimationManager.VELX));
            riderAnim.SetFloat(AnimationManager.VELY, dino.GetFloat(AnimationManager.VELY));
        }
        riderDrinking?.Update();
        waitingMount.Update();
    }

    protected override void OnDestroyed()
    {
        PlayerNameManager.Instance?.RemoveOverlay(this);
        Objects.Destroy(riderAnim.Alive()?.Object); // while he gets off, it does not hang on him
    }
}
