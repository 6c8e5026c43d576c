namespace PexloGames;

/// <summary>
/// Chooses the current target near the player and sets the action of the main button. The target stays while he walks to it, flies, or
/// has locked on to an enemy.
/// </summary>
public sealed class RiderTargettingController : Component
{
    const float secondsToFirstSearch = 0.5f;

    Rider rider = null!;
    DitherAllies ditherAllies = null!;
    WorkOnFoot workOnFoot = null!;

    bool hasTarget;

    /// <summary>Raised with null if there is no target any more.</summary>
    public Signal<SceneObject?> OnTargetChanged { get; } = new();

    /// <summary>Finds targets for the player on foot.</summary>
    public TargetFinder? targetFinder { get => field.Alive(); private set; }

    /// <summary>The target finder of the mount, or of the player on foot.</summary>
    public TargetFinder? currentTargetFinder { get => field.Alive(); private set; }

    public ITargettable? currentTargettable { get => field.Alive(); private set; }

    /// <summary>The result of the last search. A lock does not change it.</summary>
    public SceneObject? targetTransform { get => field.Alive(); private set; }

    /// <summary>What to tell who presses the main button while there is nothing on which he can act. Null if he knows.</summary>
    public string? WhyNothing => workOnFoot.WhyNothing(rider);

    /// <summary>What he has clicked on foot, as long as he can do something with it.</summary>
    SceneObject? Chosen =>
        LockOnController.Instance?.Target is { } clicked && clicked.Get<ITargettable>() is { } thing && thing.DeedFor(rider) != Deed.None ? clicked : null;

    /// <summary>
    /// Who struck the player last, if he is still near. A match finds only enemies in front, and nobody who charges, but a blow also has
    /// to go back to them.
    /// </summary>
    SceneObject? Assailant =>
        !NetworkRoomInfo.IsStoryRoom && rider.MountedDino?.battleEntity.Alive()?.LastAttackedBy is { } enemy
        && enemy.Object.Get<ITargettable>() is { } thing && thing.CanTarget(rider.Object) ? enemy.Object : null;

    public void OnDinoMounted()
    {
        DeselectTargetAndClearAction(); // he may press the button in the same frame, and would tame or gather from the saddle
        if (rider.MountedDino is not { } dino || targetFinder is not { } own) return;

        currentTargetFinder?.Enabled = false;
        currentTargetFinder = dino.Object.Get<TargetFinder>() ?? dino.Object.Add<TargetFinder>();
        currentTargetFinder.Initialize(own);
    }

    public void SetRiderAsTargetter()
    {
        currentTargetFinder = targetFinder;
        currentTargetFinder?.Enabled = true;
    }

    public void OnLockOn(ITargettable target) => HandleTarget(target);

    public void HandleTarget(SceneObject? actionTarget) => HandleTarget(actionTarget?.Get<ITargettable>());

    void HandleTarget(ITargettable? target)
    {
        if (target is not { IsTargettable: true } found)
        {
            DeselectTargetAndClearAction();
            if (NetworkRoomInfo.IsStoryRoom) HideActions();
        }
        else if (found == currentTargettable) Refresh(found);
        else Take(found);
    }

    protected override void OnCreated()
    {
        rider = Object.Get<Rider>()!;
        targetFinder = currentTargetFinder = Object.GetBelow<TargetFinder>();
        ditherAllies = new DitherAllies();
    }

    protected override void OnStarted()
    {
        if (rider.netView is { IsMine: false, OwnerNumber: not 0 })
        {
            Enabled = false;
            return;
        }
        workOnFoot = new SceneObject("Work on foot").Add<WorkOnFoot>();
        workOnFoot.Object.SetParent(Object);
        Hear(EnvironmentSceneChanger.NewSceneLoaded, ChooseAsRoomAsks);
        Hear(TeamMatchStateMachine.OnMatchEnded, CancelTargetting);
        Start(KeepChoosing());
    }

    IEnumerator<Wait> KeepChoosing()
    {
        yield return Wait.Seconds(secondsToFirstSearch);
        while (true)
        {
            if (rider.CurrentBattleEntity.Alive()?.IsDead == false) Choose();
            else
            {
                rider.LockOff();
                DeselectTargetAndClearAction();
            }
            yield return Wait.NextFrame;
        }
    }

    void Choose()
    {
        if (rider.joyPawn.isFlying)
        {
            LeaveGround();
            return;
        }
        if (rider.riderActionUI is not { } actions) return;
        if (rider.targetActionAI.HasTarget)
        {
            LeaveBehind();
            return;
        }
        if (rider.lockedOn)
        {
            // A film or a page may have taken the button from him meanwhile.
            if (!hasTarget && LockOnController.Instance?.Target?.Get<ITargettable>() is { IsTargettable: true } enemy) HandleTarget(enemy);
            return;
        }

        targetTransform = Chosen.Alive() ?? targetFinder?.FindTarget(rider) ?? Assailant ?? TargettableFood.NearestFor(rider)?.Object;
        if (workOnFoot.IsFor(rider, isAlone: targetTransform is null)) HandleTarget(workOnFoot);
        else if (targetTransform is { } found) HandleTarget(found);
        else
        {
            DeselectTargetAndClearAction();
            if (actions.CanHideButtons) HideActions();
        }
    }

    /// <summary>Removes the target when he can't reach it any more on his way to something else.</summary>
    void LeaveBehind()
    {
        if (hasTarget && currentTargettable != rider.targetActionAI.target && currentTargettable?.DeedFor(rider) is null or Deed.None) HandleTarget(default(ITargettable));
    }

    /// <summary>Removes the target, because nothing can be done from the air.</summary>
    void LeaveGround()
    {
        if (!hasTarget) return;

        if (rider.lockedOn) LockOnController.Instance?.LockOffTarget();
        DeselectTargetAndClearAction();
        HideActions();
    }

    /// <summary>Called every frame, because the possible action can change.</summary>
    void Refresh(ITargettable target)
    {
        target.Target(Object);
        if (target.ActionSprite == "") DeselectTargetAndClearAction();
        else OfferAction(target);
    }

    void Take(ITargettable target)
    {
        if (hasTarget) DeselectCurrentTarget();
        currentTargettable = target;
        hasTarget = true;
        target.Target(Object);
        if (target.ActionSprite == "")
        {
            DeselectCurrentTarget();
            HideActions();
            return;
        }
        OfferAction(target);
        if (NetworkRoomInfo.IsTeamPvPRoom) PrepareForMatchFight();
        OnTargetChanged.Raise(target.Transform);
    }

    void OfferAction(ITargettable target)
    {
        if (rider.riderActionUI is not { } actions || !PlayerScreen.IsShowingView(ViewNames.Follow)) return;

        actions.SetActionToMainActionButton(target);
        if (!actions.Showing) actions.Show();
    }

    void PrepareForMatchFight()
    {
        ditherAllies.DitherAllAllies();
        if (rider.MountedDino is not { } dino) Debug.LogError("In PVP room but there was no mounted dino");
        else if (dino.battleEntity is { } fighter) fighter.SetInCombat(true);
        else Debug.LogError("No battleEntity for mounted dino");
    }

    void DeselectCurrentTarget()
    {
        currentTargettable?.EndTargetting();
        currentTargettable = null;
        hasTarget = false;
        ditherAllies.UnditherAllAllies();
        OnTargetChanged.Raise(null);
    }

    void DeselectTargetAndClearAction()
    {
        if (!hasTarget) return;

        DeselectCurrentTarget();
        rider.riderActionUI?.ClearMainAction();
    }

    void HideActions()
    {
        if (rider.riderActionUI is { Showing: true } actions) actions.Hide();
    }

    void ChooseAsRoomAsks(SceneReference scene)
    {
        var type = NetworkRoomInfo.IsTeamPvPRoom ? TargettingType.DIRECTION_BASED : TargettingType.DISTANCE_BASED;
        targetFinder?.targettingType = type;
        currentTargetFinder?.targettingType = type;
    }

    void CancelTargetting()
    {
        if (rider.targetActionAI.Enable) rider.targetActionAI.Cancel();
    }
}
