namespace PexloGames;

/// <summary>
/// A dinosaur as a target. A mounted player attacks it; on foot, and outside of fights, he tames it. Missing canisters can be bought
/// at once. If a quest asks to tame it, the player dismounts first.
/// </summary>
public partial class TargettableDino : Component, ITargettable, ITargetData
{
    const string defaultAttackSpriteName = "ability_attack", getOffSpriteName = "dismount";

    static readonly int neededCaptureItems = (int)MathF.Round(1 / TamingCaptureState.BASE_CAPTURE_BAR_INCREMENT);

    public float radius = 1.5f;
    public float maxTargetDistance = 10;
    public float attackDistance = 20;
    public int priorityIndex;
    public bool useSmallSprite;

    readonly Action armAttack, attack, capture, buyCaptureItems, getOff;

    Dino dino = null!;
    DinoAI dinoAI = null!;
    BattleEntity battleEntity = null!;
    CraftableItem? captureItem;
    int? shownAmount;

    public TargettableDino()
    {
        (armAttack, attack) = (ArmAttack, MoveToTargetAndDoBasicAttack);
        capture = () => IfAsked(StartCapture);
        buyCaptureItems = () => IfAsked(PauseAndShowCannisterPurchase);
        getOff = () => IfAsked(() => OwnMount.GetOff(rider));
    }

    public Dino Dino => dino;
    public float Radius => radius;
    public float MaxTargetDistance => maxTargetDistance;

    /// <summary>Dinosaurs that can be attacked now have priority over those that have to be tamed on foot.</summary>
    public int PriorityIndex => MustGetOff(Game.LocalRider) ? priorityIndex - 1 : priorityIndex;
    public bool UseSmallSprite => useSmallSprite;

    public bool IsTargetted { get; private set; }
    public Action? TargettableActionOnPressed { get; private set; }
    public string ActionSprite { get; private set; } = "";
    public Action? OnTargetLost { get; set; }

    public bool IsOtherPlayerDino => dino.Whose == Whose.Theirs;
    public bool IsOnSameTeam => battleEntity.Team == Net.LocalPlayer.GetTeam();

    public bool IsTargettable =>
        IsFit
        && (!NetworkRoomInfo.IsStoryRoom || !IsOtherPlayerDino && !dino.IsMounted)
        && (!NetworkRoomInfo.IsTeamPvPRoom || !IsOtherPlayerDino || !IsOnSameTeam);

    /// <summary>True for a wild one that neither fights nor has to be fought.</summary>
    public bool IsAtPeace => dino.Whose == Whose.Wild && !dino.IsBattleQuestDino && dinoAI.aiState != DinoAIState.Attacking;

    /// <summary>True if the player could attack or tame it from nearby.</summary>
    public bool IsWorthTheWay(Rider by) => IsTargettable && AnswerTo(by).FromNearby is Deed.Strike or Deed.Tame;

    /// <summary>
    /// Whoever has just come back to a match is hidden for a moment, and the ring of a target would tell where he is. Round one who is only coming it
    /// would be empty.
    /// </summary>
    bool IsFit => battleEntity.IsInitialised && battleEntity.CurrentHealth > 0 && !Object.IsHidden && !Dither.IsAbsent(Object);

    /// <summary>The rider for whom the action was requested last.</summary>
    Rider? rider { get => field.Alive(); set; }

    /// <summary>The icon of the main button.</summary>
    public string GetActionSpriteName() => ActionSprite;

    public bool CanTarget(SceneObject targetter)
    {
        rider = targetter.Get<Rider>();
        return rider is { } asking && DeedFor(asking) != Deed.None;
    }

    public Deed DeedFor(Rider by) => AnswerTo(by).FromNearby is var deed && IsNearEnough(by, deed) ? deed : Deed.None;
    public string? WhyNot(Rider by) => AnswerTo(by).WhyNot;

    /// <summary>All rules of fighting and taming: what he can do with it from nearby, and what he is told if he asks for something else.</summary>
    (Deed FromNearby, string? WhyNot) AnswerTo(Rider by) => by switch
    {
        _ when !Enabled || dino.Alive() is null || !IsFit || battleEntity.IsDead || NetworkRoomInfo.IsStoryRoom && IsOtherPlayerDino => default,
        { isInTransition: true } => default,
        { joyPawn.isFlying: true } => (Deed.None, IsTargettable && !dino.IsCaptured ? Needs.Ground.WhyNot() : null),
        { MountedDino: not null } when dino.IsTameQuestDino && dino.Whose == Whose.Wild => (Deed.GetOff, "You can't fight this dino, it must be tamed for a quest"),
        { MountedDino: not null } => (IsPreyOf(by) ? Deed.Strike : Deed.None, null),
        _ when dino.IsBattleQuestDino => (Deed.None, "You can't tame this dino, it must be fought for a quest"),
        _ when dino.Whose is Whose.Mine or Whose.Theirs => default,
        { IsFighting: true } when OwnMount.HasAny && !dino.IsTameQuestDino => (Deed.None, "Nobody tames in a fight. Get your dinosaur with {Mount}"),
        { IsFighting: true } => (Deed.None, "Nobody tames in a fight. Run away first"),
        _ => (dino.Whose != Whose.Wild || dinoAI.aiState == DinoAIState.MovingToPoint ? Deed.None : Deed.Tame, null),
    };

    public void Target(SceneObject targeter)
    {
        rider = targeter.Get<Rider>();
        if (rider is not { } by)
        {
            Debug.LogError("The targeter doesn't have the rider component!");
            return;
        }

        if (!IsTargetted) battleEntity.ToggleOverlay(true);
        ChooseAction(by);
        IsTargetted = true;
    }

    public void EndTargetting()
    {
        if (!IsTargetted) return;

        IsTargetted = false;
        TargettableActionOnPressed = OnTargetLost = null;
        ActionSprite = "";
        EndOfferingCapture();
        if (ActionUI.instance?.mainActionButton is { } button) Disarm(button);
    }

    protected override void OnCreated()
    {
        dinoAI = Object.Get<DinoAI>()!;
        battleEntity = Object.Get<BattleEntity>()!;
        if (Object.Get<Dino>() is { } own) dino = own;
        else Debug.LogError("This targetable doesn't not have the Dino component!");
        Hear(battleEntity.OnDeath, LoseDead);
    }

    protected override void OnStarted() => After(Wait.EndOfFrame, () =>
    {
        if (NetworkRoomInfo.IsStoryRoom && IsOtherPlayerDino) Enabled = false;
    });

    protected override void Tick()
    {
        if (IsTargetted && dino.IsCaptured) Lose();
    }

    protected override void OnDestroyed() => Lose();

    void LoseDead(BattleEntity dead) => Lose();

    void Lose()
    {
        if (!IsTargetted) return;

        OnTargetLost?.Invoke();
        EndTargetting();
    }

    /// <summary>True if the player is mounted, but should tame the dinosaur.</summary>
    public bool MustGetOff(Rider? by) => by is not null && AnswerTo(by).FromNearby == Deed.GetOff;

    bool IsPreyOf(Rider by) =>
        !dinoAI.HoldsStill && (IsOtherPlayerDino || !dino.IsTameQuestDino && !dino.IsCaptured) && battleEntity.IsEnemy(by.CurrentBattleEntity);

    bool IsNearEnough(Rider by, Deed deed)
    {
        var way = by.Object.Position - Object.Position;
        return deed == Deed.Tame ? (way with { Y = 0 }).LengthSquared() < dinoAI.tameSqrDistance : way.LengthSquared() < attackDistance * attackDistance;
    }

    void ChooseAction(Rider by)
    {
        var deed = DeedFor(by);
        (TargettableActionOnPressed, ActionSprite) = deed switch
        {
            Deed.GetOff => (getOff, getOffSpriteName),
            Deed.Strike => (armAttack, defaultAttackSpriteName),
            _ => (default(Action), ""),
        };
        if (deed == Deed.Tame) OfferCapture();
        else EndOfferingCapture();
    }

    void OfferCapture()
    {
        captureItem ??= TamingStateMachine.instance?.CaptureState.GetIdealCaptureItemForDino(dino.dinoBlueprint!);
        if (captureItem is null) return;
        if (shownAmount != captureItem.Amount) // he may have made some while he stood here
        {
            shownAmount = captureItem.Amount;
            ActionUI.instance?.ShowNeed(captureItem, neededCaptureItems);
        }
        bool hasEnough = captureItem.Amount >= neededCaptureItems;
        ActionUI.instance?.ToggleGreyout(!hasEnough);
        ActionSprite = captureItem.SpriteName;
        TargettableActionOnPressed = hasEnough ? capture : buyCaptureItems;
    }

    void EndOfferingCapture()
    {
        if (captureItem is null) return;

        captureItem = null;
        shownAmount = null;
        ActionUI.instance?.ToggleQuantityRequirementLabel(false);
        ActionUI.instance?.ToggleGreyout(false);
    }

    /// <summary>Not if the player is pressing for the next herb or still fights another one, and the dinosaur has only come by.</summary>
    static void IfAsked(Action action)
    {
        if (ActionButton.IsAsked && Game.LocalRider is not { riderResourceGathering.IsAboutToGoOn: true }) action();
    }

    void StartCapture() => TamingStateMachine.instance?.StartTamingProccess(dino);

    /// <summary>The attack happens when the button is released or fully charged.</summary>
    void ArmAttack()
    {
        if (ActionUI.instance?.mainActionButton is { } button)
        {
            button.actionOnPressReleased = attack;
            button.doOnPressReleasedAction = true;
        }
    }

    static void Disarm(ActionButton button)
    {
        button.actionOnPressReleased = null;
        button.doOnPressReleasedAction = false;
    }

    void MoveToTargetAndDoBasicAttack()
    {
        if (ActionUI.instance?.mainActionButton is { } button) Disarm(button);
        if (rider is not { MountedDino.battleEntity.BasicAttack: { } blow } attacker) return;

        attacker.AttackChargeAmount = 0;
        attacker.MoveToTargetAndPerformAbility(blow, battleEntity);
    }

    void PauseAndShowCannisterPurchase()
    {
        if (captureItem is not { } item) return;

        if (CanisterHelp.GivesAgain(dino, item)) return;
        if (CanisterHelp.HasBeenRefused())
        {
            Tell.Player(Terms.Say("It takes {AMOUNT} {SUPPLY} to tame it", ("AMOUNT", neededCaptureItems), ("SUPPLY", Terms.Say(item.AssetName + "s"))));
            return;
        }

        TimeScaleUtility.Pause(this);
        int held = item.Amount;
        if (!CanisterHelp.OffersToMake(item, AfterRecipe)) Sell();

        void AfterRecipe()
        {
            if (item.Amount > held) Resume();
            else if (IsTargetted && !SceneLoader.loadingScene) Sell();
            else Refuse();
        }

        void Sell() => OversightModel.Instance.ShowNeedMoreCurrencyDialog(Bought, Refuse, item, TamingCaptureState.CAPTURE_ITEM_PACK_AMOUNT,
            "DialogueBody_NeedMoreSupply", showCurrencyParents: true, recipeID: CraftingData.Instance?.Recipes.GetItemRecipe(item.Craftable)?.ID ?? -1);

        void Refuse()
        {
            CanisterHelp.Refuse();
            Resume();
        }

        void Bought()
        {
            item.AddSupply(TamingCaptureState.CAPTURE_ITEM_PACK_AMOUNT, true);
            Resume();
        }

        void Resume() => TimeScaleUtility.Resume(this);
    }
}
