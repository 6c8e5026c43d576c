namespace PexloGames;

/// <summary>The fighter component of every rider and dinosaur. Other code uses this class, which passes the calls on to the part that is responsible.</summary>
public sealed partial class BattleEntity : OldBattleEntity
{
    const string usualClass = "DinoClasses/Common";

    /// <summary>The level from which wild dinosaurs have abilities.</summary>
    const int firstLearntLevel = 5;
    const int levelsPerTalent = 4, levelsPerSpell = 6;
    const float secondsToCompanion = 4;

    static readonly PerGame<List<BattleEntity>> all = new(() => []);

    /// <summary>The abilities that it can learn. If it is not set, the class of the species is used.</summary>
    public DinoClass? dinoClass;

    readonly EntityStamina stamina;
    readonly EntityTeam team;
    readonly Ticker ticker;
    EntityStatus status = null!;
    EntityCombat combat = null!;
    AbilityManager abilities = null!;
    EntityFX fx = null!;
    EntitySerializer? serializer;
    EntityRigTracking? rig;
    Renderer[] renderers = [];
    bool isInitialised;

    public BattleEntity()
    {
        stamina = new(this);
        team = new(this);
        ticker = new(this);
    }

    /// <summary>All fighters outside. Dinosaurs in habitats and on pages are not included.</summary>
    public static IReadOnlyList<BattleEntity> All => all.Value;

    /// <summary>Raised when the current ability is over.</summary>
    public Signal AbilityComplete { get; } = new();
    internal void TellAbilityIsOver() => AbilityComplete.Raise();

    /// <summary>Null for a rider.</summary>
    public Dino? Dino { get => field.Alive(); private set; }

    /// <summary>Where the signs over it stand: just above its body, or above its rider.</summary>
    public float SignHeight
    {
        get
        {
            const float overBody = 0.8f;
            return Dino is { CarriesSomebody: false, Height: > 0 and var body } ? MathF.Min(body + overBody, overlayYOffset) : overlayYOffset;
        }
    }

    /// <summary>Only set in survival rooms.</summary>
    public SurvivalPlayer? SurvivalPlayer => Object.Get<SurvivalPlayer>().Alive();

    /// <summary>Null before <see cref="Initialize"/>.</summary>
    public EntityNetworking? Net { get; private set; }
    public BlockingDecorator AsBlockable { get; private set; } = null!;
    public bool IsFreeToBlock => !Stunned && !AsBlockable.IsCastingSpellOtherThanBlock() && !AsBlockable.IsBlockCoolingDown();

    /// <summary>The distance for a bite, and the distance up to which a wild dinosaur chases.</summary>
    public float attackRange { get; private set; }
    public float chaseDistance { get; private set; }

    /// <summary>
    /// True from a fighter's fall until it is revived. Use <see cref="IsDead"/> instead: for other players' fighters only the health
    /// is known, and after a last blow the health is 0 before the fall.
    /// </summary>
    public bool Dead { get; private set; }
    public override bool IsDead => Dead || HasNoHealth;

    /// <summary>True if this game controls the fighter's health.</summary>
    public bool IsLocalEntity => NetView is not { } view || view.IsMine;
    public bool IsLocalPlayer => JoyPawn is { } pawn && pawn == PlayerSpawner.instance?.localPlayerJoyPawn || NetView is { IsMine: true };

    /// <summary>True for the dinosaur that the player rides now.</summary>
    public bool IsLocalMount => Game.LocalDinoBattleEntity == this;
    public bool IsAIControlled => JoyPawn is null && IsLocalEntity;
    public bool IsNPC => Dino is { } dino ? dino.Whose is Whose.Wild or Whose.Story : IsAIControlled;
    public bool IsDino => Dino is not null;

    /// <summary>True for a rider in the saddle, because his mount fights instead.</summary>
    public bool IsCarried => !IsDino && Owner is { MountedDino: not null };

    /// <summary>The player who owns this dinosaur, or who is this rider.</summary>
    public Rider? Owner => Dino is { } dino ? dino.Owner.Alive() : Object.GetAbove<Rider>();

    public string Nickname => NetView?.Owner?.Name ?? "";
    public int Level => Dino?.dinoBlueprint?.Level ?? 0;
    public IReadOnlyList<Renderer> Renderers => renderers;

    public Vector3 Position
    {
        get => Body.Position;
        set => Body.Position = value;
    }

    /// <summary>What the player steers, while he fights as this one. Null for the dinosaur that waits beside him.</summary>
    public JoyPawn? SteeredPawn => (Owner is not { } player || player.CurrentBattleEntity == this ? JoyPawn : null).Alive();

    /// <summary>The highest speed that he can ever reach.</summary>
    public float TopSpeed => (Dino?.TopSpeed ?? 0) * status.HighestSpeedFactor;

    SceneObject Body => SteeredPawn?.Object ?? Object;

    /// <summary>Runs the action at once if there is a fighter with this network view whose data has arrived.</summary>
    public static void FromNetID(int netID, Action<BattleEntity> action)
    {
        if (NetView.Find(netID)?.Object.Get<BattleEntity>() is { IsInitialised: true } found) action(found);
    }

    public override void Initialize(IBattleable battleable, Dino? dino, JoyPawn? joypawn, bool showOverlay = true)
    {
        Dead = HasNoHealth && IsLocalEntity;
        Dino = dino;
        base.Initialize(battleable, dino, joypawn, showOverlay);
        rig = Object.GetBelow<EntityRigTracking>();
        renderers = [.. Object.GetAllBelow<SkinnedRenderer>(alsoInactive: true)];
        dinoClass ??= dino?.characterData?.dinoClass ?? Assets.Load<DinoClass>(usualClass);
        if (dino is not null) InitialiseAsDino(dino);
        else if (IsLocalPlayer) After(Wait.Seconds(secondsToCompanion), BringCompanion);

        if (!isInitialised) BuildParts();
        else if (IsLocalEntity) BeginAnew(); // another player's fights on: it may only have learnt something
        ticker.InitLocalTime(0);
        LoadAbilityLevels();
        isInitialised = true;
    }

    /// <summary>A named place on the body, or the body itself if there is none.</summary>
    public SceneObject RigPoint(Point point) => rig.Alive()?.Get(point) ?? Object;

    /// <summary>Called every ten seconds. In a match around the habitats, those at home help nobody.</summary>
    public void OnTick()
    {
        bool isAtHome = Dino is { dinoPositionStatus: not Dino.DinoPositionStatus.isInWild };
        if (!isAtHome || NetworkRoomInfo.IsStoryRoom) abilities.OnTick();
        status.OnTick();
    }

    protected override void Tick()
    {
        if (Dead || !isInitialised) return;

        LeaveCombatWhenAlone();
        if (!HasNoHealth)
        {
            ticker.Tick();
            abilities.Tick();
            status.Tick();
            stamina.Tick();
            combat.Tick();
        }
        CheckAndProcessDeath(combat.LastAttackedBy);
    }

    /// <summary>True for a model on a page. It shows the health of the real dinosaur but cannot die.</summary>
    bool IsOnlyShown => PlayerScreen.IsOnPage(Object);

    protected override void OnDestroyed()
    {
        all.Value.Remove(this);
        Companions.DestroyAllCompanions();
        base.OnDestroyed();
    }

    /// <summary>Brings the companion that the player has saved, unless he has chosen one since he arrived.</summary>
    void BringCompanion()
    {
        if (Companions.Present is null && CompanionManager.GetSelectedCompanionPrefab() is { } chosen) SpawnCompanion(chosen, null);
    }

    void BuildParts()
    {
        abilities = new AbilityManager(this);
        combat = new EntityCombat(this);
        status = new EntityStatus(this);
        fx = new EntityFX(this);
        Net = new EntityNetworking(this, ticker);
        AsBlockable = new BlockingDecorator(this, abilities);
    }

    void BeginAnew()
    {
        abilities.ResetCooldowns();
        status.ResetBuffs();
        stamina.SetStaminaToDefaultAmount();
    }

    void InitialiseAsDino(Dino dino)
    {
        if (dino.Owner is null && JoyPawn is { } pawn) dino.Owner = pawn.Object.Get<Rider>();
        if (Object.Get<TargettableDino>() is { } target) attackRange = target.attackDistance;
        if (Object.Get<DinoAI>() is { } ai) chaseDistance = MathF.Sqrt(ai.chaseDistanceSqrd);
        all.Value.Remove(this);
        if (dino.Enabled && (NetView is not null || IsNPC)) all.Value.Add(this);
        if (NetView is not null) SurvivalPlayer?.Initialize(this);
    }

    void LoadAbilityLevels()
    {
        serializer = Dino?.dinoBlueprint is PlayerDino ? new EntitySerializer(this) : null;
        if (serializer is not null || !IsNPC || Level < firstLearntLevel) return;

        foreach (var ability in AllNonBasicAbilities())
            if (!ability.IsSuper) ability.BaseLevel = Math.Max(1, Level / (ability is Talent ? levelsPerTalent : levelsPerSpell));
    }
}
