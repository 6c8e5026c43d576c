namespace PexloGames;

/// <summary>The dinosaur is the player's. It comes to him, and he says where it shall go.</summary>
public sealed class TamingSuccessState : TamingState
{
    /// <summary>Seconds; then it is near enough.</summary>
    const float DINO_MOVING_MAX_DURATION = 3;
    const float beside = 2, nearEnough = 0.5f, calmPace = 1;

    public CaptureSuccessPopup successPopup = null!;

    readonly NavPath navMeshPath = new();

    public event Action<Dino, Species>? DinoTamed;

    public override void StartState()
    {
        player.animator.SetFloat(AnimationManager.VELY, 0);
        player.animator.SetBool(AnimationManager.MOVING, false);
        successPopup.SetDino(dino);
        dino.AI?.threatOverlay?.DestroyOverlay();
        dino.battleEntity?.ToggleOverlay(false);
        MoveDinoToFrontOfPlayer();
        dino.characterData.Unlocked = true;
        dino.OnDinoTamed?.Invoke(dino);

        successPopup.SetSellButtonActive(true, () => HidePopupThenDoAction(SellDino));
        successPopup.SetPenButtonActive(PenManager.Instance?.IsSpaceInPen() == true, () => HidePopupThenDoAction(SendDinoToPen));
        successPopup.SetHabitatButtonActive(HabitatManager.Instance.HasValidHabitat(dino), () => HidePopupThenDoAction(SendDinoToHabitat));
    }

    public override void StateEnd()
    {
        base.StateEnd();
        successPopup.Hide();
    }

    public void SendDinoToPen()
    {
        dino.animator.SetBool(AnimationManager.DEAD, false);
        dino.TellWhereItWent("{DINO} waits in your pen");
        PenManager.Instance?.AddToPen(dino);
        tamingStateMachine.EndStateMachine();
    }

    public void SendDinoToHabitat()
    {
        dino.animator.SetBool(AnimationManager.DEAD, false);
        var tamed = dino;
        if (HabitatManager.Instance.TryMoveToHabitat(tamed)) tamed.TellWhereItWent("{DINO} has a new home");
        else Debug.Log("Dino Failed to move to Habitat");
        tamingStateMachine.EndStateMachine();
    }

    public void SellDino()
    {
        DinoSellHandler.Instance?.SellDino(dino);
        tamingStateMachine.EndStateMachine();
    }

    void HidePopupThenDoAction(Action action)
    {
        var (tamed, species) = (dino, dino.species);
        successPopup.Hide();
        action();
        DinoTamed?.Invoke(tamed, species);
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
        var place = NearPlayer(mind.navMeshAgent) + player.animator.Object.Right * beside;
        bool canStand = GameManager.Instance!.dinoNavmeshPointSampleStrategy.SamplePoint(place, out var ground);
        mind.MoveToPointThenDoAction(canStand ? ground : place, null, OnDinoInPlace, DINO_MOVING_MAX_DURATION, nearEnough);
        if (canStand) mind.navMeshAgent.speed = calmPace;
    }

    /// <summary>A little before the end of its way to him; without a way, right in front of him.</summary>
    Vector3 NearPlayer(NavAgent agent)
    {
        var body = player.animator.Object;
        if (!Navigation.FindPath(dino.Object.Position, player.Object.Position, navMeshPath, new NavFilter(agent.agentType, agent.areas))) return body.Position + body.Forward * dino.ColliderRadius;

        var corners = navMeshPath.Corners;
        return corners.Count < 2 ? corners[0] : (corners[^1] + corners[^2]) / 2;
    }

    void OnDinoInPlace()
    {
        dino.DisableDinoAI();
        successPopup.Show();
    }
}
