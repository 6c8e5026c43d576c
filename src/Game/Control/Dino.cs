namespace PexloGames;

/// <summary>
/// The body of a dinosaur: a wild one, one of the player's own, a copy of another player's, or a model on a page. It connects the body
/// with the kind and the saved data.
/// </summary>
public sealed partial class Dino : PexloNetBehaviour
{
    public enum DinoPositionStatus { isInWild, isInPen, isInHabitat }

    /// <summary>Below this share of its health a dinosaur is injured.</summary>
    public const float INJURED_HEALTH_THRESHOLD = 0.2f;

    public MovementProfile movementProfile = null!;
    public GroundFollowCamSettings groundCamSettings = null!;

    /// <summary>The offset of the rider's root after mounting without an animation.</summary>
    public Vector3 yOffset;

    /// <summary>The distance from its middle to the tip of its snout. Other dinosaurs keep this distance.</summary>
    public float snout;

    // Places on and around its body.
    public SceneObject saddleNode = null!, mountingNode = null!;
    public SceneObject? saddleNodeNPC, contextWheelNode, cameraNode, frontCameraNode, foodNode, headJoint;
    public SceneObject? leftHandPoint, rightHandPoint, leftFootPoint, rightFootPoint;
    public EntityRigTracking? trackingPoints;

    /// <summary>The collider for clicks.</summary>
    public SceneObject? clickableColliderTransform;

    /// <summary>The sign with its remaining time in the holding pen.</summary>
    public SceneObject? penDinoTimerHUD { get => field.Alive(); set; }
    public MovingSoundMaker? movingSoundMaker;

    [FromCode] public CharacterData characterData = null!;

    [FromCode] public bool OutOfHabitat;

    /// <summary>True if a person of the story rides it.</summary>
    [FromCode] public bool NPCRidden;

    /// <summary>True if any player controls it, here or in another game.</summary>
    [FromCode] public bool playerControlled;

    readonly DinoDefeat defeat;
    DinoRuntimeSet? dinoRuntimeSet;
    DinoPositionStatus positionStatus;
    bool isMounted;

    /// <summary>Raised when it changes between wilderness, holding pen and habitat.</summary>
    public Signal<Dino> OnDinoPositionChange { get; } = new();
    public Signal OnDinoDestroyed { get; } = new();

    /// <summary>Raised when the dinosaur was tamed.</summary>
    public Signal<Dino> OnDinoTamed { get; } = new();
    internal void TellTamed() => OnDinoTamed.Raise(this);

    public Signal<Dino> OnDeath { get; } = new();
    internal void TellDeath() => OnDeath.Raise(this);

    public DinoBlueprint? dinoBlueprint { get; set; }

    /// <summary>The number of the habitat where it lives, even while it is outside; -1 if it has none.</summary>
    public int habitatID => dinoBlueprint is PlayerDino own && HabitatManager.Instance is { } homes ? homes.GetHomeOf(own) : -1;

    /// <summary>Follows from the other facts. Everybody who wants to know it asks here.</summary>
    public Whose Whose =>
        IsCopy || Owner is { netView: { IsMine: false, OwnerNumber: not 0 } } ? Whose.Theirs
        : dinoBlueprint is PlayerDino || Owner is not null ? Whose.Mine
        : NPCRidden ? Whose.Story : Whose.Wild;

    /// <summary>True if it is one of the player's own, from the moment in which it was tamed.</summary>
    public bool IsCaptured => Whose == Whose.Mine;

    /// <summary>The player to whom it belongs. Null for wild dinosaurs, and for models on pages.</summary>
    public Rider? Owner { get => field.Alive(); set; }
    public QuestObjective? QuestForDino { get; set; }
    public bool IsBattleQuestDino { get; set; }

    /// <summary>One that is left over when the quest is done, because the player has tamed another, is as free as any wild one.</summary>
    public bool IsTameQuestDino { get => field && QuestForDino is not { Complete: true }; set; }

    public BattleEntity? battleEntity { get => field.Alive(); set; }
    public float ColliderRadius { get; private set; }
    public DinoAI? AI => field.Alive() ?? (field = Object.Get<DinoAI>());
    public Animator animator => field.Alive() ?? (field = Object.Get<Animator>()!);

    public Species species => characterData.species;
    public bool canFly => characterData.canFlyAtEvolution[EvolutionLevel - 1];

    /// <summary>How fast it gets on, in the air if it can fly.</summary>
    public float TopSpeed => canFly ? movementProfile.horizontalflyingTopSpeed : movementProfile.groundMoveSpeed;
    public bool Injured => dinoBlueprint?.HealthAsPercent < INJURED_HEALTH_THRESHOLD;

    /// <summary>Asks the fighter, or the saved health if there is none yet.</summary>
    public bool Dead => battleEntity.Alive() is { IsInitialised: true } fighter ? fighter.IsDead : dinoBlueprint?.CurrentHealth <= 0;

    internal int EvolutionLevel => dinoBlueprint?.CurrentEvolutionLevel ?? toldEvolutionLevel;

    /// <summary>True if the local player rides it.</summary>
    public bool IsMounted
    {
        get => isMounted;
        set
        {
            isMounted = value;
            Object.Layer = (int)(value ? Layers.Players : Layers.Horse);
            foodNode.Alive()?.Layer = Object.Layer;
            clickableColliderTransform.Alive()?.Layer = (int)(value ? Layers.ClickableButNotTargettable : Layers.Clickable);
            if (value) AI?.DisableDinoAI();
            var inTheWay = Object.Get<NavObstacle>() ?? Object.Add<NavObstacle>(); // its agent is disabled, but others still have to walk round it
            inTheWay.isCarving = false;
            inTheWay.Enabled = value;
            if (AI?.rotateOnIncline is { } incline) incline.Enabled = incline.allowEnable = !value;
            if (value) RememberAsLastMounted();
        }
    }

    public DinoPositionStatus dinoPositionStatus
    {
        get => positionStatus;
        set
        {
            positionStatus = value;
            if (!OnDinoPositionChange.IsHeard) return;

            if (value != DinoPositionStatus.isInWild) dinoRuntimeSet?.Remove(this);
            OnDinoPositionChange.Raise(this);
        }
    }

    public Dino() => defeat = new(this);

    public void AssignBlueprint(DinoBlueprint dinoBlueprint, bool offlineDino)
    {
        this.dinoBlueprint = dinoBlueprint;
        if (dinoBlueprint is PlayerDino own)
        {
            Hear(own.experienceBasedLeveller.OnXPChanged, ShowXpGain);
            Hear(own.experienceBasedLeveller.OnLevelChanged, ShowLevelUp);
        }
        if (battleEntity is not { Overlay: var overlay } fighter) return;

        overlay.Initialize(this);
        if (overlay.Object.Get<SurvivalPointsUI>() is { } points && fighter.Object.Get<SurvivalPlayer>() is { } survivor) points.Initialize(survivor);
    }

    public void DisableDinoAI() => AI?.DisableDinoAI();

    public void EnableTamedDinoAI()
    {
        if (IsAlive) AI?.StartTamedDinoBehaviour();
    }

    public bool HealthNotFull() => dinoBlueprint is { } record && record.CurrentHealth < record.Stats.TotalHealth;

    public void SetDinoList(DinoRuntimeSet set)
    {
        dinoRuntimeSet = set;
        set.Add(this);
        animator.keepsState = true; // a page may hide the dinosaur for a while
    }

    public void InitializeSoundMaker(IMovingSoundMakerInput soundInputInterface)
    {
        if (movingSoundMaker.Alive() is { } steps) steps.movingSoundMakerInput = soundInputInterface;
    }

    public void ToggleSoundMaker(bool toggle)
    {
        if (movingSoundMaker.Alive() is { } steps) steps.Enabled = steps.allowEnable = toggle;
    }

    /// <summary>Removes a dinosaur that lived only for a herd or a quest. Whom the player has tamed meanwhile stays.</summary>
    public void Dismiss()
    {
        if (!IsCaptured) DestroyDino();
    }

    public void DestroyDino()
    {
        OnDinoDestroyed.Raise();
        battleEntity?.Cleanup();
        Objects.Destroy(Object);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        ColliderRadius = Object.Get<ITargetData>()?.Radius ?? 0;
        battleEntity = Object.Get<BattleEntity>();
    }

    protected override void OnEnabled() => ShowOverlays(true);

    protected override void OnDisabled()
    {
        ShowOverlays(false);
        if (Dead && Object.IsAlive && !Object.ActiveSelf && dinoRuntimeSet?.items.Contains(this) == true) DestroyDino(); // nobody sees the body any more
    }

    protected override void OnStarted()
    {
        if (IsCopy)
        {
            StartAsCopy();
            return;
        }

        Hear(EnvironmentSceneChanger.OnLoadingNewScene, GoHome);
        Hear(battleEntity?.OnDeath, defeat.Take);
        if (AI is { } mind && dinoPositionStatus == DinoPositionStatus.isInWild && !IsCaptured) mind.StartWildDinoBehaviour();
        else StartTellingOthers();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (App.IsQuitting) return;

        LeaveNetwork();
        OnDinoDestroyed.Raise();
        dinoRuntimeSet?.Remove(this);
    }

    /// <summary>Remembers the dinosaur, so that it is brought along on journeys.</summary>
    void RememberAsLastMounted()
    {
        int id = dinoBlueprint?.FacilityEntityID ?? -1;
        Debug.LogFormat("LastMounted Dino set to : {0} ({1}), habitatID = {2}", Object.Name, id, habitatID);
        Rider.lastMountedDinoID = id;
        if (Game.LocalRider is { } rider) rider.lastWithdrawnHabitatID = habitatID;
    }

    /// <summary>Sends the player's dinosaur home, because it was defeated or he travels on foot, and tells him where it is.</summary>
    internal void GoHome()
    {
        if (!IsAlive || !IsCaptured || IsMounted || !OutOfHabitat) return;

        HabitatManager.Instance.ReturnToHabitat(this);
        if (GameManager.Instance is { IsPlayerBeaten: false } game) game.SayWhereDinoIs(); // or he reads it with his defeat
    }

    internal void LockOffIfPlayersTarget(BattleEntity entity) => LockOnController.Instance?.LockOffIfMatchesTarget(Object);
}
