namespace PexloGames;

/// <summary>
/// Shows short films during the game with a camera of its own: the beginning of a fight, a defeat, or the place of a quest. Only one
/// plays at a time, and the player cannot act meanwhile.
/// </summary>
public sealed partial class CutsceneSequenceManager : Component, IClearsPicture
{
    const int LEVEL_DIFF_TO_SHOW_BATTLE_CUTSCENE = 5;

    /// <summary>Also shakes when a dinosaur roars.</summary>
    public VirtualCamera cutsceneCamera = null!;
    public TweenFader blackScreenFader = null!;

    /// <summary>What the player reads while the picture is black.</summary>
    public Label? wordsOnBlack;

    /// <summary>The height of the camera above the dead at the beginning.</summary>
    public float deathCamOffsetFromGround = 2;
    public AudioClip? sadMusicClip;

    /// <summary>Seconds after such a film before the next fight may begin with one.</summary>
    public float battleCutsceneCooldown = 60;

    readonly Bystanders bystanders = new();
    Routine? cutsceneCoroutine;

    /// <summary>True while the film only waits for the player to see the world. Any other one takes its place.</summary>
    bool isWaiting;

    /// <summary>Raised at the end of any film. Who waits for one unhears it then.</summary>
    public Signal OnSequenceFinished { get; } = new();

    public bool CutscenePlaying => cutsceneCoroutine is { HasEnded: false } && !isWaiting;
    public bool BattleCutscenePerformedRecently { get; private set; }

    /// <summary>What the film is about. The player's waiting mount keeps out of its way.</summary>
    public SceneObject? Shown { get => field.Alive(); private set; }

    /// <summary>The player, or his mount, while the film of a defeat shows him.</summary>
    public SceneObject? Fallen { get => field.Alive(); private set; }

    /// <summary>The player who was stopped for the film.</summary>
    Rider? heldRider { get => field.Alive(); set; }

    ImpulseSource? cameraShake => cutsceneCamera.Object.Get<ImpulseSource>();
    SceneObject Eye => cutsceneCamera.Object;

    /// <summary>True if the attacker is much stronger than the player's mount, or if he is on foot.</summary>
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

    /// <summary>Like <see cref="PerformBattleStartSequence"/>, but without the minimum time between two films.</summary>
    public void PerformSpottedSequence(Dino target, Rider dinoTarget)
    {
        if (!CutscenePlaying) Perform(BattleStart(target, dinoTarget));
    }

    /// <summary>If another film is playing, this one is skipped, and the end of the other raises the event.</summary>
    public void PerformDeathSequence(Rider target)
    {
        BeginDefeat();
        if (!CutscenePlaying) Perform(RiderDeath(target));
    }

    /// <summary>Replaces a film that is playing.</summary>
    public void PerformDeathSequence(Dino target, bool doFadeOut)
    {
        BeginDefeat();
        Tweens.Kill(Eye);
        Perform(DinoDeath(target, doFadeOut));
    }

    public void PerformLookAtSequence(SceneObject target, Rider player)
    {
        if (!CutscenePlaying) Perform(LookAt(target, player));
    }

    /// <summary>Ends the current film, or the one that waits, and raises its event at once.</summary>
    public void CutShort()
    {
        bool isShown = CutscenePlaying;
        if (!isShown && !isWaiting) return;

        Stop(cutsceneCoroutine);
        if (isShown)
        {
            Tweens.Kill(Eye);
            blackScreenFader.FadeIn(0);
            GiveBack();
        }
        Finish();
    }

    protected override void OnCreated()
    {
        cutsceneCamera.Enabled = false;
        Hear(EnvironmentSceneChanger.OnSceneUnloaded, EndWithArea);
    }

    /// <summary>Those who stand beside what it shows belong there. The player's own dinosaurs keep out of the way by themselves.</summary>
    void IClearsPicture.ClearPicture(SceneObject _, bool isNewView)
    {
        const float depth = 0.75f, fromAbove = -0.7f;

        var shown = (Shown?.GetAbove<Dino>() ?? (Component?)Shown?.GetAbove<NPC>())?.Object;
        if (shown is not null) Dither.StayWhole(shown); // he may just have stood in the way
        SceneObject? mount = Game.LocalRider?.MountedDino?.Object, left = Game.LocalRider?.lastMountedDino.Alive()?.Object;
        if (Fallen is { } fallen && Eye.Forward.Y < fromAbove) bystanders.KeepFromAbove(Eye.Position, fallen, mount, left);
        else if (Shown is { } seen && Fallen is null)
            bystanders.Keep(Eye.Position, seen.Position, seen.Position, depth, shown, mount, left);
        else bystanders.End();
    }

    protected override void OnDestroyed() => Tweens.Kill(Eye);

    /// <summary>A film of a defeat ends before the area is unloaded, so that the player is up again when he arrives.</summary>
    void EndWithArea(Scene area) => CutShort();

    /// <summary>A film of the story would hide the defeat, and its end would return the view while the player still lies there.</summary>
    static void BeginDefeat()
    {
        MainSceneUIManager.Instance?.ClearAllPopups();
        foreach (var film in Objects.All<TimelineCutscene>().ToArray()) film.SkipCutscene();
    }

    /// <summary>The result is only known after the first step. A film that ended within it has set the field to null before.</summary>
    void Perform(IEnumerator<Wait> sequence)
    {
        Stop(cutsceneCoroutine);
        isWaiting = false;
        cutsceneCoroutine = Start(sequence);
    }

    void Finish()
    {
        cutsceneCoroutine = null;
        isWaiting = false;
        OnSequenceFinished.Raise();
    }

    /// <summary>Changes to the film's camera, which begins with the present picture, and stops the player.</summary>
    void TakeOver(Rider? toHold, IReadOnlyList<UIParent>? staying = null)
    {
        DialogueManager.Instance?.Postpone();
        Shown = Fallen = null;
        bystanders.End(); // this film may be about one of them
        if (toHold is { } rider)
        {
            heldRider = rider;
            rider.joyPawn.StopMoving();
            rider.CurrentBattleEntity.Carrier = null;
            rider.joyPawn.CanMove = false;
        }
        MainSceneUIManager.Instance?.ChangeView(ViewNames.Cutscene, otherParentsToIgnore: staying);
        MainSceneUIManager.Instance?.DisableViewNavigationAndOverlayUI(this);
        if (!cutsceneCamera.Enabled) CameraToGameCamera();
        cutsceneCamera.Enabled = true;
    }

    /// <summary>Others come back at the end of the film. In matches they stay, because whoever has just come back there is hidden for a reason of its own.</summary>
    static void HideOtherPlayers()
    {
        if (NetworkRoomInfo.IsStoryRoom) NetPlayersManager.instance?.Hide(HidingReason.ShortFilm);
    }

    void CameraToGameCamera()
    {
        var picture = GameCamera.Instance.Camera;
        (Eye.Position, Eye.Rotation) = (picture.Object.Position, picture.Object.Rotation);
        cutsceneCamera.lens.fieldOfView = picture.fieldOfView;
    }

    /// <summary>Returns to the player's camera and lets him act. If he has opened a menu page during the film of his defeat, it stays open.</summary>
    void GiveBack()
    {
        cutsceneCamera.Enabled = false;
        Shown = Fallen = null;
        NetPlayersManager.instance?.Show(HidingReason.ShortFilm);
        if (!PlayerScreen.IsPageOpen) MainSceneUIManager.Instance?.ChangeView(ViewNames.Follow);
        MainSceneUIManager.Instance?.EnableViewNavigationAndOverlayUI(this);
        if (heldRider is { } rider) rider.joyPawn.CanMove = true;
        heldRider = null;
    }
}
