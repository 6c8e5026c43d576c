namespace PexloGames;

/// <summary>
/// The state in which the player throws canisters at the dinosaur. Each one fills a part of the bar. From the first hit the player has
/// twenty seconds.
/// </summary>
public sealed partial class TamingCaptureState : TamingState
{
    /// <summary>The part of the bar that one canister of the right kind fills.</summary>
    public const float BASE_CAPTURE_BAR_INCREMENT = 0.25f;

    /// <summary>The number of canisters in one purchase.</summary>
    public const int CAPTURE_ITEM_PACK_AMOUNT = 4;

    /// <summary>So far from its skin the player stands.</summary>
    const float apart = 1.5f;

    const float DEFAULT_CAPTURE_TIME = 20, THROW_DURATION = 1, THROW_ARC_HEIGHT = 3;
    const float turnSeconds = 0.3f, secondsToWork = 1.1f, secondsToSuccess = 0.75f, secondsToFail = 0.5f;
    const float worthOfSimplerItems = 1 / 3f;
    const int laterPulse = 1000;

    public CraftableContainer craftableContainer = null!;
    public Template gasCanisterPrefab = null!;
    public CaptureUIParent captureUIParent = null!;

    readonly List<ThrownCaptureItem> allUsedGasCanister = [];
    TamingEffectBehaviour? tamingEffectInstance { get => field.Alive(); set; }
    int captureDifficultyLevel;
    bool throwInProgress, firstThrow, wantsNextThrow;

    /// <summary>Raised when the time is over and the bar is not full.</summary>
    public Signal CaptureTimerExpired { get; } = new();

    /// <summary>The canister that is thrown next.</summary>
    public CraftableItem? currentCaptureItem { get; private set; }

    /// <summary>Simplest first.</summary>
    CraftableItem[] captureItems => craftableContainer.tamingItems;

    ActionButton throwButton => captureUIParent.throwActionButton;
    TameFallbackOption fallback => tamingStateMachine.tameCannisterFallbackOption;

    /// <summary>Better canisters fill more. One that is simpler than the dinosaur needs has a third of its effect.</summary>
    public static float CaptureValue(int item, int difficulty) => (item + 1) * (item < difficulty ? worthOfSimplerItems : 1) * BASE_CAPTURE_BAR_INCREMENT;

    public CraftableItem GetIdealCaptureItemForDino(DinoBlueprint dino) => dino.CalculateCaptureItem(captureItems);

    /// <summary>The canister's number, from 1 for the simplest.</summary>
    public int TierOf(CraftableItem captureItem) => Array.IndexOf(captureItems, captureItem) + 1;

    public void SelectAppropriateCaptureItem(TameFallbackOption fallbackOption) => SelectCaptureItem(AppropriateItem(captureDifficultyLevel, fallbackOption));

    public void SelectCaptureItem(CraftableItem craftable)
    {
        currentCaptureItem = craftable;
        throwButton.SetIcon(craftable.SpriteName);
        captureUIParent.captureItemsUI.RefreshButtonStates(craftable);
    }

    public override void StartState()
    {
        player.joyPawn.JoyMovementStyle = MovementStyle.RUNNING;
        PlayerScreen.Instance?.DisableNavigation(this);
        captureDifficultyLevel = dino.dinoBlueprint!.CalculateCaptureDifficulty(captureItems);
        dino.battleEntity?.ToggleOverlay(false);

        captureUIParent.Init(dino, captureDifficultyLevel);
        Hear(captureUIParent.CaptureBarComplete, MoveToSuccessState);
        Hear(captureUIParent.CaptureBarChanged, TriggerDinoGasReaction);
        Hear(CaptureTimerExpired, MoveToFailState);
        captureUIParent.BeginClock(DEFAULT_CAPTURE_TIME);

        firstThrow = true;
        throwInProgress = wantsNextThrow = false;
        ListenToPlayer();
        throwButton.SimulatePress();
    }

    public override void StateUpdate() => KeepApart(player, dino);

    public override void StateEnd()
    {
        base.StateEnd();
        RemoveCanisters();
        Unhear(captureUIParent.captureItemsUI.OnCaptureItemSelected, SelectCaptureItem);
        Unhear(captureUIParent.CaptureBarComplete, MoveToSuccessState);
        Unhear(captureUIParent.CaptureBarChanged, TriggerDinoGasReaction);
        Unhear(CaptureTimerExpired, MoveToFailState);
        captureUIParent.Hide();
        PlayerScreen.Instance?.EnableNavigation(includingMainViewNav: true, by: this);
        player.animator.SetBool(AnimationManager.THROW, false);
        if (tamingStateMachine.dino is { } calmed) calmed.animator.SetBool(AnimationManager.STUNNED, false);
        tamingEffectInstance?.ThinOut();
        tamingEffectInstance = null;
    }

    CraftableItem AppropriateItem(int difficulty, TameFallbackOption option)
    {
        if (option != TameFallbackOption.NONE)
            for (int i = difficulty; i < captureItems.Length; i++)
                if (captureItems[i].Amount > 0) return captureItems[i];
        if (option == TameFallbackOption.ALL)
            for (int i = difficulty - 1; i >= 0; i--)
                if (captureItems[i].Amount > 0) return captureItems[i];
        return captureItems[difficulty];
    }

    void ListenToPlayer()
    {
        Hear(captureUIParent.captureItemsUI.OnCaptureItemSelected, SelectCaptureItem);
        throwButton.ButtonDisabled = false;
        throwButton.SetButtonAction("", ThrowCaptureGrenade, doPressReleasedAction: false);
        SelectAppropriateCaptureItem(fallback);
    }

    /// <summary>
    /// Whoever stands right under its head would throw at a part of it, and the camera has no room for both. So he steps back, and where he
    /// can't, the animal does.
    /// </summary>
    public static void KeepApart(PlayerManager player, Dino dino)
    {
        const float stepsPerSecond = 4;

        var (pawn, body) = (player.joyPawn, Footprint.Of(dino.Object));
        var here = pawn.Object.Position;
        float step = MathF.Min(apart - body.DistanceTo(here), stepsPerSecond * Time.Delta);
        if (step <= 0) return;

        new Footprint(here, default, 0, 0).GapTo(body, out var away);
        if (!LeadsToAnother(here, away * step, dino)) pawn.Shove(away * step);
        float missing = step - Vector3.Dot(pawn.Object.Position - here, away);
        if (missing > step / 2 && dino.AI?.navMeshAgent is { IsOnMesh: true } legs) legs.Move(-away * missing);
    }

    /// <summary>Between two animals he stays, or each of them would send him back to the other.</summary>
    static bool LeadsToAnother(Vector3 here, Vector3 step, Dino dino)
    {
        for (int i = 0; i < BattleEntity.All.Count; i++)
        {
            if (BattleEntity.All[i].Dino is not { Whose: Whose.Wild, Dead: false } other || other == dino) continue;

            var body = Footprint.Of(other.Object);
            float gap = body.DistanceTo(here + step);
            if (gap < apart && gap < body.DistanceTo(here)) return true;
        }
        return false;
    }

    // Throwing: the player turns, the animation releases the canister, and it bursts at the dinosaur.

    /// <summary>A press during a throw is remembered: the next canister follows as soon as his hand is free.</summary>
    void ThrowCaptureGrenade()
    {
        wantsNextThrow = throwInProgress;
        if (throwInProgress || captureUIParent.Calmed >= 1 || throwButton.ButtonDisabled || throwButton.IsCoolingDown) return;

        if (currentCaptureItem is not { } item || !craftableContainer.TakeAmount(item.Craftable, 1))
        {
            PauseCaptureAndOfferItems();
            return;
        }
        throwInProgress = true;
        PlayerScreen.Instance?.DisableNavigation(this);
        if (item.Amount > 0) captureUIParent.captureItemsUI.RefreshButtonStates(item);
        else SelectAppropriateCaptureItem(fallback);
        FaceDino();
        player.animator.SetBool(AnimationManager.THROW, true);
        ThrowGasCanister(item);
    }

    void FaceDino()
    {
        var body = player.animator.Object;
        var way = dino.Object.Position - body.Position;
        Movement.StartRotation(this, body, body.Rotation, Turn.Look(way.x0z(), Vector3.UnitY), turnSeconds);
    }

    void ThrowGasCanister(CraftableItem item)
    {
        var canister = Objects.Copy(gasCanisterPrefab, player.rider.itemHoldRight.Alive() ?? player.animator.Object).Get<ThrownCaptureItem>()!;
        allUsedGasCanister.Add(canister);
        canister.SetAppearance(item);
        if (firstThrow) Hear(canister.OnDetonate, StartCaptureSequence);
        firstThrow = false;
        Hear(canister.OnDetonate, SpawnTamingEffect);

        var hand = player.animator.Object.Get<ThrowListener>()!;
        Hear(hand.OnReachedThrowFrame, Release);

        void Release()
        {
            Unhear(hand.OnReachedThrowFrame, Release);
            player.animator.SetBool(AnimationManager.THROW, false);
            if (!canister.IsAlive) return;

            canister.Object.SetParent(null);
            canister.Initialise(canister.Object.Position, dino.animator.Object.Position, THROW_ARC_HEIGHT, THROW_DURATION);
            After(Wait.Seconds(secondsToWork), () => IncreaseCaptureValue(item));
        }
    }

    void SpawnTamingEffect(ThrownCaptureItem item)
    {
        var skin = dino.dinoMeshRenderer;
        if (tamingEffectInstance is { } dome)
        {
            dome.Init(dino.battleEntity!, player.rider.riderRenderer, skin, -1);
            dome.PulseDome(laterPulse, 1);
            return;
        }
        tamingEffectInstance = ParticleManager.Instance?.SpawnAbilityEffectParticle(ParticleEffects.TamingEmission) as TamingEffectBehaviour;
        tamingEffectInstance?.Init(dino.battleEntity!, player.rider.riderRenderer, skin, -1);
        tamingEffectInstance?.Play(shouldDoCameraShake: true);
    }

    void IncreaseCaptureValue(CraftableItem item)
    {
        float value = CaptureValue(Array.IndexOf(captureItems, item), captureDifficultyLevel);
        captureUIParent.ChangeCaptureValue(value * tamingStateMachine.cannisterEffectivenessPercent);
        tamingStateMachine.capturePercent = captureUIParent.Calmed;
        throwInProgress = false;
        if (wantsNextThrow && tamingStateMachine.IsRunning) After(Wait.Until(() => !throwButton.IsCoolingDown), ThrowCaptureGrenade);
    }

    void TriggerDinoGasReaction(float captureDelta)
    {
        dino.DisableDinoAI();
        dino.AI?.navMeshAgent.Enabled = true; // so that its herd walks round it
        dino.animator.SetTrigger(AnimationManager.HIT);
        dino.animator.SetBool(AnimationManager.STUNNED, true);
    }

    // The remaining time

    void StartCaptureSequence(ThrownCaptureItem item) => Start(CaptureTimer());

    /// <summary>The time stops while the game is paused or a window covers the dinosaur. A canister that is in the air at the end still counts.</summary>
    IEnumerator<Wait> CaptureTimer()
    {
        for (float left = DEFAULT_CAPTURE_TIME; left > 0; left -= PlayerScreen.Instance is { HasPopupWindowWaiting: true } ? 0 : Time.Delta)
        {
            captureUIParent.ShowTimeLeft(left, DEFAULT_CAPTURE_TIME);
            yield return Wait.EndOfFrame;
        }
        captureUIParent.ShowTimeLeft(0, DEFAULT_CAPTURE_TIME);
        while (throwInProgress) yield return Wait.NextFrame;
        if (captureUIParent.Calmed < 1) CaptureTimerExpired.Raise();
    }

    // No canisters left

    void PauseCaptureAndOfferItems()
    {
        currentCaptureItem = captureItems[captureDifficultyLevel];
        if (CanisterHelp.GivesAgain(dino, currentCaptureItem))
        {
            SelectCaptureItem(currentCaptureItem);
            return; // the next press throws it
        }
        TimeScaleUtility.Pause(this);
        throwButton.ButtonDisabled = true;
        if (!CanisterHelp.OffersToMake(currentCaptureItem, ThrowWhatWasMade)) SellCanisters(currentCaptureItem);
    }

    void SellCanisters(CraftableItem item) => OversightModel.Instance.ShowNeedMoreCurrencyDialog(BuyCaptureItem, CloseWithoutBuying, item,
        CAPTURE_ITEM_PACK_AMOUNT, "DialogueBody_NeedMoreSupply", showCurrencyParents: true);

    void ThrowWhatWasMade()
    {
        if (currentCaptureItem is { Amount: 0 } none && tamingStateMachine.IsRunning) SellCanisters(none);
        else if (ResumeCapturing()) ThrowCaptureGrenade();
    }

    /// <summary>Called when the player has paid for canisters.</summary>
    void BuyCaptureItem()
    {
        craftableContainer.AddAmount(currentCaptureItem!.Craftable, CAPTURE_ITEM_PACK_AMOUNT);
        if (ResumeCapturing()) ThrowCaptureGrenade();
    }

    void CloseWithoutBuying()
    {
        if (!ResumeCapturing()) return;

        throwButton.ButtonDisabled = true;
        After(Wait.Seconds(secondsToFail), MoveToFailState);
    }

    /// <summary>Returns false if taming has ended while he was asked.</summary>
    bool ResumeCapturing()
    {
        TimeScaleUtility.Resume(this);
        if (!tamingStateMachine.IsRunning) return false;

        ListenToPlayer();
        return true;
    }

    // The end of the capture

    void MoveToSuccessState()
    {
        RemoveCanisters();
        tamingStateMachine.SuccessState.Keep(dino);
        After(Wait.Seconds(secondsToSuccess), () => tamingStateMachine.GoToState(TamingStateName.Success));
    }

    void MoveToFailState() => tamingStateMachine.GoToState(TamingStateName.Fail);

    void RemoveCanisters()
    {
        foreach (var canister in allUsedGasCanister) Objects.Destroy(canister.Object);
        allUsedGasCanister.Clear();
    }
}
