namespace PexloGames;

/// <summary>
/// The state after a successful capture: the dinosaur and the player walk up to each other, and he chooses where it goes. It is his since the
/// last canister, and stays in the holding pen if he never answers.
/// </summary>
public sealed class TamingSuccessState : TamingState
{
    /// <summary>The dinosaur walks at most this many seconds.</summary>
    const float DINO_MOVING_MAX_DURATION = 3;
    const float besideDistance = 2, nearEnough = 0.5f, calmPace = 1;

    public CaptureSuccessPopup successPopup = null!;
    public Greeting greeting = null!;

    readonly NavPath navMeshPath = new();

    /// <summary>Runs if the player is defeated, leaves or closes the game before he has answered.</summary>
    Action? withoutAnswer;
    bool isSpaceInPen, hasHome, isInPlace, isGreeted;

    public Signal<Dino, Species> DinoTamed { get; } = new();

    /// <summary>Called when the bar is full. All that follows from the capture is saved in this moment, because the game may be cut off before he has answered.</summary>
    public void Keep(Dino tamed)
    {
        var species = tamed.species;
        withoutAnswer = () =>
        {
            if (tamed.IsAlive) SendToPen(tamed);
            DinoTamed.Raise(tamed, species);
        };
        OversightModel.Instance.StoryQuestController.OnDinoCaught(tamed);
        PenManager.Instance?.Register(tamed);
        tamed.characterData.Unlocked = true;
        tamed.battleEntity?.ToggleOverlay(false);
    }

    /// <summary>Does nothing if he has said where it goes.</summary>
    public void GoOnWithoutAnswer()
    {
        var goOn = withoutAnswer;
        withoutAnswer = null;
        goOn?.Invoke();
    }

    public override void StartState()
    {
        player.animator.SetFloat(AnimationManager.VELY, 0);
        player.animator.SetBool(AnimationManager.MOVING, false);
        // A beginner may have filled his habitat before somebody has taught him how to build, and a home for a giant takes others long.
        var story = OversightModel.Instance.StoryQuestController;
        bool getsHome = TutorialManager.IsBeginner ? story.AsksToTame(dino) : story.AsksToKeep(dino);
        successPopup.SetDino(dino);
        dino.AI?.threatOverlay?.DestroyOverlay();
        isInPlace = isGreeted = false;
        MoveDinoToFrontOfPlayer();
        greeting.Begin(dino, player, () =>
        {
            isGreeted = true;
            AskWhenTheyHaveMet();
        });
        dino.TellTamed();

        LetSell();
        if (getsHome) HabitatManager.Instance.MakeRoom(dino.characterData.GetHabitatForChar());
        AskWhere();
    }

    /// <summary>A habitat may be finished while he thinks about it, or another one leave the pen.</summary>
    public override void StateUpdate()
    {
        if (HasHome != hasHome || IsSpaceInPen != isSpaceInPen) AskWhere();
    }

    bool HasHome => HabitatManager.Instance.HasValidHabitat(dino);

    /// <summary>It has its place there already. Whoever may not sell it can send it there also if it is one too many.</summary>
    bool IsSpaceInPen => PenManager.Instance?.FreePlaces >= 0 || !HasHome && DinoSellHandler.WhyToKeep(dino) is not null;

    void AskWhere()
    {
        (hasHome, isSpaceInPen) = (HasHome, IsSpaceInPen);
        successPopup.SetPenButtonActive(isSpaceInPen, () => HidePopupThenDoAction(SendDinoToPen));
        successPopup.SetHabitatButtonActive(hasHome, () => HidePopupThenDoAction(SendDinoToHabitat));
        successPopup.SayWhere(dino.characterData.GetHabitatForChar(), hasHome, isSpaceInPen);
    }

    public override void StateEnd()
    {
        base.StateEnd();
        greeting.End();
        HidePopup();
        GoOnWithoutAnswer();
    }

    public void SendDinoToPen()
    {
        SendToPen(dino);
        tamingStateMachine.EndStateMachine();
    }

    /// <summary>The habitat may be full by now; then the dinosaur goes to the holding pen.</summary>
    public void SendDinoToHabitat()
    {
        var tamed = dino;
        tamed.animator.SetBool(AnimationManager.DEAD, false);
        if (HabitatManager.Instance.TryMoveToHabitat(tamed)) tamed.TellWhereItWent("{DINO} has a new home");
        else SendToPen(tamed);
        tamingStateMachine.EndStateMachine();
    }

    public void SellDino()
    {
        var tamed = dino;
        if (DinoSellHandler.Instance?.SellDino(tamed) != true && tamed.IsAlive) SendToPen(tamed); // he still needs it
        tamingStateMachine.EndStateMachine();
    }

    protected override void OnQuitting() => GoOnWithoutAnswer();

    /// <summary>Asks again before selling.</summary>
    void LetSell() => successPopup.SetSellButtonActive(true, () =>
    {
        LetSell();
        if (DinoSellHandler.Instance?.CanSell(dino) != true) return;

        int value = DinoSellHandler.Instance.CalculateDinoValue(dino);
        Tell.Ask("Sell Dino", Terms.Say("Sell {DINO} for {AMOUNT} Silver?", ("DINO", dino.species), ("AMOUNT", value)) + SellQuestion.Warning(dino),
            () => HidePopupThenDoAction(SellDino));
    });

    void HidePopup()
    {
        Unhear(successPopup.Closed, tamingStateMachine.EndStateMachine);
        successPopup.Hide();
    }

    void HidePopupThenDoAction(Action action)
    {
        var tamed = dino;
        var species = dino.species;
        withoutAnswer = null;
        HidePopup();
        action();
        DinoTamed.Raise(tamed, species);
    }

    static void SendToPen(Dino tamed)
    {
        tamed.animator.SetBool(AnimationManager.DEAD, false);
        tamed.TellWhereItWent("{DINO} is waiting in your pen");
        PenManager.Instance?.AddToPen(tamed);
    }

    void MoveDinoToFrontOfPlayer()
    {
        dino.DisableDinoAI();
        dino.AI?.StopCustomPatrol();
        dino.animator.SetBool(AnimationManager.IN_COMBAT, false);
        if (dino.AI is not { } mind)
        {
            OnDinoInPlace();
            return;
        }
        var place = LandingPlace.OnGround(NearPlayer(mind.navMeshAgent) + player.animator.Object.Right * besideDistance);
        bool canStand = GameManager.Instance!.dinoNavmeshPointSampleStrategy.SamplePoint(place, out var ground);
        mind.MoveToPointThenDoAction(canStand ? ground : place, null, OnDinoInPlace, DINO_MOVING_MAX_DURATION, nearEnough);
        if (canStand) mind.navMeshAgent.speed = calmPace;
    }

    /// <summary>A place on the dinosaur's path, shortly before the player. If there is no path, a place right in front of him.</summary>
    Vector3 NearPlayer(NavAgent agent)
    {
        var body = player.animator.Object;
        if (!Navigation.FindPath(dino.Object.Position, player.Object.Position, navMeshPath, new NavFilter(agent.agentType, agent.areas)))
            return body.Position + body.Forward * dino.ColliderRadius;

        var corners = navMeshPath.Corners;
        return corners.Count < 2 ? corners[0] : (corners[^1] + corners[^2]) / 2;
    }

    void OnDinoInPlace()
    {
        if (withoutAnswer is null) return; // taming ended while the dinosaur was walking

        dino.DisableDinoAI();
        isInPlace = true;
        AskWhenTheyHaveMet();
    }

    void AskWhenTheyHaveMet()
    {
        if (!isInPlace || !isGreeted || withoutAnswer is null) return;

        successPopup.Show();
        Hear(successPopup.Closed, tamingStateMachine.EndStateMachine); // somebody else has taken it away, and he can't answer any more
    }
}
