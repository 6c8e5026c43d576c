namespace PexloGames;

/// <summary>
/// The fighter in every rider and dinosaur. Everybody else talks to it, and it passes them on to the part that knows.
/// </summary>
public sealed partial class BattleEntity : OldBattleEntity
{
    const string usualClass = "DinoClasses/Common";

    /// <summary>From there on, a wild dinosaur has learnt something.</summary>
    const int firstLearntLevel = 5;
    const int levelsPerTalent = 4, levelsPerSpell = 6;
    const float secondsToCompanion = 4;

    static readonly PerGame<List<BattleEntity>> all = new(() => []);

    /// <summary>What it can learn. Dinosaurs have that of their species unless content says otherwise.</summary>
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

    public BattleEntity() => (stamina, team, ticker) = (new(this), new(this), new(this));

    /// <summary>The dinosaurs that can fight: those outside, wild or not. Those at home and on screens are none of them.</summary>
    public static IReadOnlyList<BattleEntity> All => all.Value;

    /// <summary>Called when the present ability is over.</summary>
    public Action? AbilityComplete { get; set; }

    /// <summary>Null for a rider.</summary>
    public Dino? Dino { get => field.Alive(); private set; }

    /// <summary>Only in rooms for survival.</summary>
    public SurvivalPlayer? SurvivalPlayer => Object.Get<SurvivalPlayer>().Alive();

    /// <summary>Null until it is initialised.</summary>
    public EntityNetworking? Net { get; private set; }
    public BlockingDecorator AsBlockable { get; private set; } = null!;

    /// <summary>How near a target must be for a bite, and how far a wild one follows.</summary>
    public float attackRange { get; private set; }
    public float chaseDistance { get; private set; }

    /// <summary>
    /// It has fallen, and lies there until it is revived, whatever its health says. Ask <see cref="IsDead"/>: of other players' fighters
    /// only the health is known, and a last blow counts before the fall.
    /// </summary>
    public bool Dead { get; private set; }
    public override bool IsDead => Dead || HasNoHealth;

    /// <summary>This game decides about its health.</summary>
    public bool IsLocalEntity => NetView is not { } view || view.IsMine;
    public bool IsRemoteEntity => !IsLocalEntity;
    public bool IsLocalPlayer => JoyPawn is { } pawn && pawn == PlayerSpawner.instance?.localPlayerJoyPawn || NetView is { IsMine: true };

    /// <summary>The dinosaur that carries the player now.</summary>
    public bool IsLocalMount => Game.LocalDinoBattleEntity == this;
    public bool IsAIControlled => JoyPawn is null && IsLocalEntity;
    public bool IsNPC => Dino is { } dino ? dino.Owner is null : IsAIControlled;
    public bool IsDino => Dino is not null;

    /// <summary>The player who rides or leads it, or who it is.</summary>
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

    SceneObject Body => SteeredPawn?.Object ?? Object;

    /// <summary>Calls at once, if the view is there and fights.</summary>
    public static void FromNetID(int netID, Action<BattleEntity> action)
    {
        if (NetView.Find(netID)?.Object.Get<BattleEntity>() is { } found) action(found);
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
        else if (IsLocalPlayer && CompanionManager.GetSelectedCompanionPrefab() is { } chosen) After(Wait.Seconds(secondsToCompanion), () => SpawnCompanion(chosen, null));

        if (isInitialised) BeginAnew();
        else BuildParts();
        ticker.InitLocalTime(0);
        LoadAbilityLevels();
        isInitialised = true;
    }

    /// <summary>The named place on its body, or the body itself.</summary>
    public SceneObject RigPoint(Point point) => rig.Alive()?.Get(point) ?? Object;

    /// <summary>Every ten seconds.</summary>
    public void OnTick()
    {
        abilities.OnTick();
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
        if (HasNoHealth && IsLocalEntity && !IsOnlyShown) ProcessDeath(combat.LastAttackedBy);
    }

    /// <summary>A model on a page of the menu has the health of the real dinosaur, but not its fate.</summary>
    bool IsOnlyShown => Object.GetAbove<Interface>() is not null;

    protected override void OnDestroyed()
    {
        all.Value.Remove(this);
        Companions.DestroyAllCompanions();
        base.OnDestroyed();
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
        if (dino.Enabled && (NetView is not null || dino.Owner is null)) all.Value.Add(this);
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
