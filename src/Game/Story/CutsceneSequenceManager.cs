namespace PexloGames;

/// <summary>
/// Shows short scenes in the middle of play with a camera of its own, one at a time: how a fight begins, a death, what a quest is about.
/// While one shows, the player cannot act.
/// </summary>
public sealed partial class CutsceneSequenceManager : Component
{
    const int LEVEL_DIFF_TO_SHOW_BATTLE_CUTSCENE = 5;

    /// <summary>It shakes the picture when a dinosaur roars.</summary>
    public VirtualCamera cutsceneCamera = null!;
    public TweenFader blackScreenFader = null!;

    /// <summary>How high above the dead the camera begins.</summary>
    public float deathCamOffsetFromGround = 2;
    public AudioClip? sadMusicClip;

    /// <summary>Nobody wants to see the beginning of every fight.</summary>
    public float battleCutsceneCooldown = 60;

    Routine? cutsceneCoroutine;

    /// <summary>Says nothing about which one. Whoever listens leaves when it comes.</summary>
    public event Action? OnSequenceFinished;

    public bool CutscenePlaying => cutsceneCoroutine is { HasEnded: false };
    public bool BattleCutscenePerformedRecently { get; private set; }

    /// <summary>The player who must stand still meanwhile.</summary>
    Rider? heldRider { get => field.Alive(); set; }

    ImpulseSource? cameraShake => cutsceneCamera.Object.Get<ImpulseSource>();
    SceneObject Eye => cutsceneCamera.Object;

    /// <summary>When somebody far stronger attacks, or anybody attacks a player on foot.</summary>
    public bool ShouldPerformBattleCutscene(Rider player, Dino enemyDino)
    {
        if (BattleCutscenePerformedRecently || CutscenePlaying) return false;
        return player.MountedDino is not { } mount || mount.dinoBlueprint!.Level + LEVEL_DIFF_TO_SHOW_BATTLE_CUTSCENE < enemyDino.dinoBlueprint!.Level;
    }

    public void PerformBattleStartSequence(Dino target, Rider dinoTarget)
    {
        if (CutscenePlaying || BattleCutscenePerformedRecently) return;

        BattleCutscenePerformedRecently = true;
        After(Wait.Seconds(battleCutsceneCooldown), () => BattleCutscenePerformedRecently = false);
        Perform(BattleStart(target, dinoTarget));
    }

    /// <summary>As <see cref="PerformBattleStartSequence"/>, but also shortly after the last one.</summary>
    public void PerformSpottedSequence(Dino target, Rider dinoTarget)
    {
        if (!CutscenePlaying) Perform(BattleStart(target, dinoTarget));
    }

    /// <summary>While another scene plays there is nothing to see, and its end counts.</summary>
    public void PerformDeathSequence(Rider target)
    {
        MainSceneUIManager.Instance?.ClearAllPopups();
        if (!CutscenePlaying) Perform(RiderDeath(target));
    }

    /// <summary>Takes the place of whatever plays.</summary>
    public void PerformDeathSequence(Dino target, bool doFadeOut)
    {
        MainSceneUIManager.Instance?.ClearAllPopups();
        Stop(cutsceneCoroutine);
        Tweens.KillOf(Eye);
        Perform(DinoDeath(target, doFadeOut));
    }

    public void PerformLookAtSequence(SceneObject target, Rider player)
    {
        if (!CutscenePlaying) Perform(LookAt(target, player));
    }

    /// <summary>Ends the film that shows now, and does at once what was to follow it.</summary>
    public void CutShort()
    {
        if (!CutscenePlaying) return;

        Stop(cutsceneCoroutine);
        Tweens.KillOf(Eye);
        blackScreenFader.FadeIn(0);
        GiveBack();
        Finish();
    }

    protected override void OnCreated()
    {
        cutsceneCamera.Enabled = false;
        EnvironmentSceneChanger.OnSceneUnloaded += EndWithArea;
    }

    protected override void OnDestroyed()
    {
        EnvironmentSceneChanger.OnSceneUnloaded -= EndWithArea;
        Tweens.KillOf(Eye);
    }

    /// <summary>Whoever fell on the way out gets up before he arrives.</summary>
    void EndWithArea(Scene area) => CutShort();

    /// <summary>A sequence that ends within its first step has ended before this knows it.</summary>
    void Perform(IEnumerator<Wait> sequence) => cutsceneCoroutine = Start(sequence);

    void Finish()
    {
        cutsceneCoroutine = null;
        OnSequenceFinished?.Invoke();
    }

    /// <summary>The picture is taken over as it is.</summary>
    void TakeOver(Rider? toHold, IReadOnlyList<UIParent>? staying = null)
    {
        if (toHold is { } rider)
        {
            heldRider = rider;
            rider.joyPawn.StopMoving();
            rider.joyPawn.CanMove = false;
        }
        MainSceneUIManager.Instance?.ChangeView(ViewNames.Cutscene, otherParentsToIgnore: staying);
        MainSceneUIManager.Instance?.DisableViewNavigationAndOverlayUI(this);
        if (!cutsceneCamera.Enabled) CameraToGameCamera();
        cutsceneCamera.Enabled = true;
    }

    void CameraToGameCamera()
    {
        var picture = GameCamera.Instance.Camera;
        (Eye.Position, Eye.Rotation) = (picture.Object.Position, picture.Object.Rotation);
        cutsceneCamera.lens.fieldOfView = picture.fieldOfView;
    }

    /// <summary>The player's own camera comes back, and he may act again. After a defeat he may be reading a page already.</summary>
    void GiveBack()
    {
        cutsceneCamera.Enabled = false;
        if (MainSceneUIManager.Instance is { CurrentView: not MenuView } pages) pages.ChangeView(ViewNames.Follow);
        MainSceneUIManager.Instance?.EnableViewNavigationAndOverlayUI(this);
        if (heldRider is { } rider) rider.joyPawn.CanMove = true;
        heldRider = null;
    }
}
