namespace PexloGames;

/// <summary>
/// Runs the taming of a wild dinosaur. It changes view and camera, and gives them back when the dinosaur is tamed, has escaped, or the
/// player is defeated.
/// </summary>
public sealed class TamingStateMachine : StateMachine
{
    static readonly PerGame<TamingStateMachine?> live = new(() => null);

    public TamingStateMachineDictionary tamingStateMachineDictionary = [];
    public TameFallbackOption tameCannisterFallbackOption = TameFallbackOption.HIGHER_ONLY;

    ViewNames previousView;
    bool isWatched;

    /// <summary>The dinosaur's object. Kept separately, because the dinosaur may be gone when taming ends.</summary>
    SceneObject body = null!;

    /// <summary>The player's fighter. It counts as a target of the dinosaur, which keeps the player in combat.</summary>
    BattleEntity? threatened { get => field.Alive(); set; }

    public static TamingStateMachine? instance => live.Value.Alive();

    public Dino? dino { get => field.Alive(); private set; }
    public PlayerManager? playerManager { get => field.Alive(); private set; }
    public TamingStateName CurrentState => (TamingStateName)activeStateIndex;
    public TamingCaptureState CaptureState => (TamingCaptureState)GetState((int)TamingStateName.Capture);
    public TamingSuccessState SuccessState => (TamingSuccessState)GetState((int)TamingStateName.Success);

    /// <summary>How full the bar of the capture is, from 0 to 1.</summary>
    public float capturePercent { get; internal set; }

    /// <summary>A factor for the effect of every canister.</summary>
    public float cannisterEffectivenessPercent { get; private set; } = 1;

    static PlayerScreen? Screen => PlayerScreen.Instance.Alive();
    static GameCamera Eye => GameCamera.Instance;

    /// <summary>The wild dinosaur that the player tames, or before which he stands and could.</summary>
    public static Dino? Faced(Rider rider) =>
        instance is { IsRunning: true, dino: { } tamed } ? tamed
        : rider is { MountedDino: null, joyPawn.IsSteered: false, targetActionAI.Enable: false, riderTargettingController.currentTargettable: TargettableDino wild }
            && wild.DeedFor(rider) == Deed.Tame ? wild.Dino : null;

    /// <summary>If the dinosaur is gone, taming ends instead.</summary>
    public void GoToState(TamingStateName tamingState)
    {
        if (dino is not null) GoToState((int)tamingState);
        else if (IsRunning) EndStateMachine();
    }

    public void StartTamingProccess(Dino dino)
    {
        if (IsRunning || PlayerSpawner.instance?.playerManager is not { } player) return;
        // The end of a cutscene would change the view.
        if (PlayerScreen.IsFilmRunning || GameManager.Instance?.cutsceneSequenceManager.Alive() is { CutscenePlaying: true }) return;

        (capturePercent, cannisterEffectivenessPercent) = (0, 1);
        body = dino.Object;
        this.dino = dino;
        playerManager = player;
        dino.battleEntity?.StandStill();
        dino.AI?.StartTamedDinoBehaviour();
        dino.AI?.BeingTamed = true;
        NetPlayersManager.instance?.Hide(HidingReason.Taming);
        previousView = Screen?.CurrentViewName ?? ViewNames.Follow;
        Screen?.ChangeView(ViewNames.Capture);
        Tell.Nothing();
        threatened = player.rider.CurrentBattleEntity;
        threatened?.AddTargetter(body);
        Watch();
        player.rider.waitingMount.MakeRoomFor(body);
        Hear(player.humanBattleEntity.OnDeath, OnPlayerDied);
        Hear(player.rider.Displaced, EndStateMachine); // nobody tames from elsewhere, nor from the saddle
        player.rider.riderActionUI?.mainActionButton.Stop();
        GoToState(TamingStateName.Chase);
    }

    public override void EndStateMachine()
    {
        base.EndStateMachine();
        ExitTaming(changeViewBack: true);
    }

    /// <summary>Ends everything that <see cref="StartTamingProccess"/> began.</summary>
    public void ExitTaming(bool changeViewBack)
    {
        SuccessState.GoOnWithoutAnswer(); // it may have ended between the last canister and his way to it
        Unwatch();
        NetPlayersManager.instance?.Show(HidingReason.Taming);
        if (changeViewBack) Screen?.ChangeView(previousView);
        if (dino is { AI: { } mind }) mind.BeingTamed = false;
        if (dino is { Whose: Whose.Wild, Dead: false } escaped)
        {
            escaped.AI?.StartWildDinoBehaviour(); // the gas has stopped it
            escaped.battleEntity?.ToggleOverlay(true);
        }
        threatened?.RemoveTarget(body);
        Unhear(playerManager?.humanBattleEntity.OnDeath, OnPlayerDied);
        Unhear(playerManager?.rider.Displaced, EndStateMachine);
    }

    /// <summary>Ends taming but keeps the view, because the film of the defeat follows.</summary>
    public void OnPlayerDied(BattleEntity battleEntity)
    {
        base.EndStateMachine();
        ExitTaming(changeViewBack: false);
    }

    protected override void OnCreated()
    {
        states = [];
        foreach (var (name, state) in tamingStateMachineDictionary) states[(int)name] = state;
        base.OnCreated();
        live.Value = this;
    }

    protected override void Tick()
    {
        if (IsRunning && dino is null) EndStateMachine();
        else base.Tick();

        // Whoever has walked right up to one that he could tame would see only a part of it. He makes room as soon as he stands still.
        if (!IsRunning && PlayerSpawner.instance?.playerManager is { rider.joyPawn.CanMove: true } player && Faced(player.rider) is { } wild)
            TamingCaptureState.KeepApart(player, wild);
    }

    /// <summary>The camera keeps both of them in the picture.</summary>
    void Watch()
    {
        if (Eye.lookatGroup.Find(body) >= 0) return;

        isWatched = true;
        Eye.lookatGroup.Add(body, weight: 1, radius: 1);
        Eye.SetPlayerTamingSettings(true);
    }

    void Unwatch()
    {
        if (!isWatched) return;

        isWatched = false;
        Eye.lookatGroup.Remove(body);
        Eye.SetPlayerTamingSettings(false);
    }
}
