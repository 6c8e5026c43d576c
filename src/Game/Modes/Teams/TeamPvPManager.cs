using System.Diagnostics.CodeAnalysis;

namespace PexloGames;

/// <summary>Manages the teams and the score of team matches. Every player sees his own team as the friendly one.</summary>
public sealed partial class TeamPvPManager : PexloNetBehaviour, IMatchNews
{
    static readonly PerGame<TeamPvPManager?> instance = new(() => null);

    public PvPTeamSO friendlyTeamSO = null!, enemyTeamSO = null!;
    public PvPScoreUI pvpScoreUI = null!;
    public PvPTeamScoreUI pvpTeamScoreUI = null!;
    public PvPTeamScoreboard pvpTeamScoreboard = null!;
    public AudioClip? matchBegins;
    public int matchLengthInMins = 1;

    /// <summary>Seconds between two changes of the team.</summary>
    public float changeTeamCooldownTime = 30;

    readonly Dictionary<TeamNumber, PvPTeamInformation> pvpInformation = [];
    TeamMatchStateMachine matchStateMachine = null!;
    float currentChangeTeamCooldownTime, secondsOnFoot;

    public Signal<PvPPlayer> OnOtherPlayerJoined { get; } = new();
    public Signal<PvPPlayer> OnOtherPlayerLeft { get; } = new();
    public Signal OnLocalPlayerLeft { get; } = new();

    public static TeamPvPManager? Instance => instance.Value.Alive();

    /// <summary>The name and the colour of each team, as the local player sees them.</summary>
    public Dictionary<TeamNumber, PvPTeamSO> TeamData { get; } = [];

    /// <summary>None until the player has a team.</summary>
    public TeamNumber localPlayersTeam { get; private set; }
    public TeamNumber enemyTeam { get; private set; }

    public Dictionary<NetPlayer, PvPPlayer> netPlayerToPvPPlayer { get; } = [];

    /// <summary>Also set in survival rooms.</summary>
    public PvPPlayer? localPlayer { get => field.Alive(); set; }

    public TeamMatchStateMachine.MatchStates MatchState => matchStateMachine.MatchState;

    static bool IsInTeamMatch => Net.InRoom && NetworkRoomInfo.IsTeamPvPRoom;

    public bool TryGetPvPPlayer(NetPlayer player, [NotNullWhen(true)] out PvPPlayer? pvpPlayer)
    {
        pvpPlayer = netPlayerToPvPPlayer.GetValueOrDefault(player).Alive();
        if (pvpPlayer is null) Debug.Log("Attempted to get PvPPlayer for a player not found. Player: " + player.Name);
        return pvpPlayer is not null;
    }

    /// <summary>Opens the scoreboard again after a film.</summary>
    public void ShowScoreboardBetweenMatches()
    {
        if (NetworkRoomInfo.IsTeamPvPRoom
            && MatchState is TeamMatchStateMachine.MatchStates.MatchIsOver or TeamMatchStateMachine.MatchStates.CountdownForNewMatch)
            pvpTeamScoreboard.Show();
    }

    public void InitialisePvPUIAndState()
    {
        pvpScoreUI.Object.ActiveSelf = pvpTeamScoreUI.Object.ActiveSelf = true;
        UpdateLocalPlayerScore(Net.LocalPlayer.GetScore());
        foreach (var team in pvpInformation.Values) team.Reset();
        InitialiseTeamScore(TeamNumber.one);
        InitialiseTeamScore(TeamNumber.two);
        matchStateMachine.RefreshMatchState();
        UpdateTeamPlayers();
    }

    /// <summary>Revives all players with full health at their teams' spawn points. The dinosaurs that the player has exchanged are well again too.</summary>
    public void ResetLocalPvPPlayers()
    {
        takesPartSince = Time.RealSinceStart;
        foreach (var player in netPlayerToPvPPlayer.Keys.ToArray())
        {
            if (netPlayerToPvPPlayer[player].Alive() is not { } alive)
            {
                netPlayerToPvPPlayer.Remove(player);
                continue;
            }
            alive.KillsHeardOf = 0;
            alive.Revive();
        }
        PvPHealthBank.Instance?.HealWounds();
        GameManager.Instance?.RespawnPlayerInSameScene();
    }

    public void ClearPvPPlayers()
    {
        Net.LocalPlayer.SetTeam(TeamNumber.none);
        Net.LocalPlayer.SetScore(0);
        localPlayersTeam = TeamNumber.none;
        netPlayerToPvPPlayer.Clear();
        foreach (var team in pvpInformation.Values) team.Reset();
        pvpTeamScoreboard.ClearPlayers();
    }

    /// <summary>Called when another player's data has arrived. The event is raised only for players who were here first.</summary>
    public void OtherPlayerDataReceived(PvPPlayer pvpPlayer, bool areWeJoiningExistingGame)
    {
        if (areWeJoiningExistingGame) OnOtherPlayerJoined.Raise(pvpPlayer);
        if (pvpPlayer.netPlayer is not { } player) return;

        if (netPlayerToPvPPlayer.GetValueOrDefault(player).Alive() is not null)
            Debug.Log(player.Name + " sent their data to the same client twice. Not sure if this is a problem or not.");
        netPlayerToPvPPlayer[player] = pvpPlayer;
        UpdateTeamPlayers();
    }

    protected override void OnCreated()
    {
        if (!instance.Claim(this))
        {
            Objects.Destroy(Object);
            return;
        }
        base.OnCreated();
        Hear(EnvironmentSceneChanger.OnLoadingNewScene, ForgetMatch);
        Hear(EnvironmentSceneChanger.OnSceneLoadedPreFadeIn, _ => NoteStart());
        Hear(PlayerSpawner.instance?.OnPlayerSentToSpawnPoint, NoteStart);
        Hear(Languages.Changed, () => SetLocalPlayerTeam(localPlayersTeam)); // their names stand in capitals, which no dictionary has
        foreach (var team in (ReadOnlySpan<TeamNumber>)[TeamNumber.one, TeamNumber.two]) pvpInformation[team] = new(team);
        matchStateMachine = new(this);
        ForgetMatch();
    }

    protected override void OnStarted()
    {
        pvpScoreUI.Object.ActiveSelf = pvpTeamScoreUI.Object.ActiveSelf = false;
        if (IsInTeamMatch) Enter(); // he has come by the list of rooms
    }

    protected override void Tick()
    {
        if (!Net.InRoom) return;

        matchStateMachine.Tick();
        pvpTeamScoreboard.SetToState(MatchState);
        CallOut();
        if (currentChangeTeamCooldownTime > 0) currentChangeTeamCooldownTime -= Time.Delta;
        if (NetworkRoomInfo.IsTeamPvPRoom && localPlayersTeam == TeamNumber.none) TakeInPlayerOnFoot();
        EndVainWish();
        BeginLate();
    }

    protected override void OnJoinedRoom() => Enter();

    void Enter()
    {
        var team = TakeUpMatch();
        Net.LocalPlayer.SetTeam(team);
        if (!IsInTeamMatch) return;

        ReturnPoints(Net.LocalPlayer);
        InitialisePvPUIAndState();
        SetLocalPlayerTeam(team);
    }

    protected override void OnLeftRoom() => EndMatch();

    protected override void OnDisconnected()
    {
        RememberMatch();
        EndMatch();
    }

    void EndMatch()
    {
        if (MatchState == TeamMatchStateMachine.MatchStates.NotInMatch) return;

        matchStateMachine.MatchState = TeamMatchStateMachine.MatchStates.NotInMatch;
        currentChangeTeamCooldownTime = 0;
        wishedTeam = TeamNumber.none;
        pvpScoreUI.Object.ActiveSelf = pvpTeamScoreUI.Object.ActiveSelf = false;
        pvpTeamScoreboard.SetToState(MatchState);
        pvpTeamScoreboard.Hide();
        OnLocalPlayerLeft.Raise();
        ClearPvPPlayers();
    }

    /// <summary>Gives a team to a player on foot. A player with a dinosaur gets his when he sends its data, for which this waits a moment.</summary>
    void TakeInPlayerOnFoot()
    {
        const float secondsToMount = 1;

        if (Game.LocalRider is not { MountedDino: null } rider) return;
        secondsOnFoot += Time.Delta;
        if (secondsOnFoot < secondsToMount) return;

        secondsOnFoot = 0;
        localPlayer = rider.pvpPlayer;
        SelectTeamForPlayer(rider.pvpPlayer);
    }
}
