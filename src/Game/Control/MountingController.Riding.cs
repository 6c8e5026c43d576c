/*
 * Hands the pawn's animator, agent and speed profile to the dinosaur on mounting and back to the
 * rider on dismounting. A climbing mount calls SetMountedDino straight away, while an instant one
 * goes through TakeSeat; both then reach SetDinoAsMounted. Steering starts there if nothing is
 * being climbed, otherwise in OnClimbEnded. Leaving runs LetGoOfReins first and ClearMountedDino
 * last, so MountedDino stays set while the rider climbs down.
 */
namespace PexloGames;

// The consequences of riding for the local player: movement, fighting and sounds.
partial class MountingController
{
    const float agentPause = 0.5f, buttonsDelay = 0.5f;

    /// <summary>
    /// Searches again whenever the cached collider is missing or destroyed.
    /// </summary>
    GrassCollider? grassCollider => field.Alive() ?? (field = Object.Get<GrassCollider>());

    public void SetMountedDino(Dino dinoToMount)
    {
        rider.Uproot();
        Object.Position = dinoToMount.Object.Position;
        joyPawn.animator = dinoToMount.animator;
        joyPawn.dinoNavMeshAgent = dinoToMount.Object.Get<NavAgent>();
        joyPawn.MovementProfile = dinoToMount.movementProfile;
        // The setter raises OnMountedDinoChanged, so the pawn is already switched over when
        // listeners run. The sound toggle below reads this property and must follow it.
        MountedDino = dinoToMount;
        ToggleMovingSoundMaker(true);
        rider.riderTargettingController.OnDinoMounted();
        rider.riderCombat.OnDinoMounted(dinoToMount);
        UIManager.OnDinoChanged(rider.CurrentBattleEntity);
        After(Wait.Seconds(buttonsDelay), () => ShowAbilityButtons(dinoToMount));
        if (grassCollider is { } grass && dinoToMount.Object.Get<TargettableDino>() is { } size) grass.SetRadius(size.Radius);
    }

    public void SetRiderPositionMatchForwardToMount(Vector3 newPosition)
    {
        Object.Position = newPosition;
        if (MountedDino is { } dino) Object.Forward = dino.Object.Forward;
    }

    /// <summary>Prepares the player to ride the dinosaur at once. Any other riding, mounting or leading ends.</summary>
    void TakeSeat(Dino dino)
    {
        rider.Uproot();
        // The same dinosaur passes through, so a rider already seated can become it without
        // getting off first.
        if (seat.Dino is { } other && other != dino) DismountInstant();
        rider.StopLeading();
        joyPawn.JoyMovementStyle = MovementStyle.RUNNING;
        PauseAgent();
        LookFrom(dino);
        SetMountedDino(dino);
        // Comes after SetMountedDino, which puts the root at the dinosaur's own position and sets
        // the MountedDino that supplies the facing.
        SetRiderPositionMatchForwardToMount(dino.Object.Position + dino.yOffset);
    }

    /// <summary>Disables the agent for a moment, or it would pull the rider back to his old place.</summary>
    void PauseAgent()
    {
        rider.ToggleRiderNavMeshAgent(false);
        After(Wait.Seconds(agentPause), () =>
        {
            // A mount that took off within the half second keeps the agent disabled.
            if (!joyPawn.isFlying) rider.ToggleRiderNavMeshAgent(true);
        });
    }

    void SetDinoAsMounted(Dino dino)
    {
        dino.IsMounted = true;
        riderAnim.SetBool(AnimationManager.ON_DINO, true);
        rider.battleEntity.ToggleOverlay(false);
        if (!isInTransition) TakeReins(dino);
    }

    void TakeReins(Dino dino)
    {
        rider.dinoAnimator = dino.animator;
        joyPawn.MoveAsViewWants();
    }

    /// <summary>Lets the pawn move the rider again instead of the dinosaur.</summary>
    void LetGoOfReins(Dino dino)
    {
        // Halts whatever the pawn still animates, here the dinosaur, so it precedes the change of
        // animator below.
        joyPawn.ResetStuff();
        joyPawn.MovementProfile = rider.movementProfile;
        rider.battleEntity.ToggleOverlay(true);
        ToggleMovingSoundMaker(false);
        rider.dinoAnimator = null;
        joyPawn.animator = riderAnim;
        joyPawn.dinoNavMeshAgent = null;
        Objects.Destroy(dino.Object.Get<TargetFinder>());
        rider.ResetBattleEntityToRiders();
    }

    void ClearMountedDino()
    {
        riderAnim.SetBool(AnimationManager.ON_DINO, false);
        grassCollider?.ResetRadius();
        if (MountedDino is { } dino) dino.IsMounted = false;
        MountedDino = null;
        // The mode depends on whether the player is mounted, so MountedDino is cleared first.
        joyPawn.MoveAsViewWants();
    }

    void OnClimbEnded(SeatState now)
    {
        if (!IsMine) return;

        if (now == SeatState.Riding && MountedDino is { } dino)
        {
            rider.riderNavAgent.Enabled = true;
            TakeReins(dino);
        }
        else
        {
            // Also reached when the climb up ended but the dinosaur is gone.
            ClearMountedDino();
            riderAnim.SetFloat(AnimationManager.VELY, 1);
        }
    }

    /// <summary>Only one of them is heard: the steps of the dinosaur or those of the rider.</summary>
    void ToggleMovingSoundMaker(bool useMountedDino)
    {
        if (useMountedDino) MountedDino?.InitializeSoundMaker(joyPawn);
        MountedDino?.ToggleSoundMaker(useMountedDino);
        rider.movingSoundMaker.allowEnable = !useMountedDino;
        rider.movingSoundMaker.Enabled = !useMountedDino;
    }

    /// <summary>Checks whether he still rides it.</summary>
    void ShowAbilityButtons(Dino of)
    {
        // Someone who starts climbing down 0.2 seconds after mounting still has MountedDino set at
        // 0.5 seconds, so comparing dinosaurs alone would show the buttons.
        if (!IsGettingOff && MountedDino == of) rider.riderActionUI?.ToggleAbilityButtons(true);
    }

    static void LookFrom(Dino dino)
    {
        if (dino.groundCamSettings is { } settings) GameCamera.Instance?.SetGroundFollowCameraSettings(settings, 0);
    }
}
