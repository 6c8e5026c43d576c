namespace PexloGames;

/// <summary>
/// Runs team matches one after the other. The master ends each phase and writes the next one into the room's properties, where all
/// others read it. A player who joins, or becomes master, continues from there.
/// </summary>
public sealed partial class TeamMatchStateMachine
{
    public enum MatchStates { NotInMatch, MatchIsRunning, MatchIsOver, CountdownForNewMatch }

    public const string PVP_STATE = "PVPSTATE", MATCH_END_TIME = "MatchEndTime";

    /// <summary>Seconds.</summary>
    public const int COUNTDOWN_TO_NEXT_MATCH_LENGTH = 10, SHOW_SCORES_DURATION = 10;

    /// <summary>Seconds. How far the clocks of two games may differ.</summary>
    const double inaccuracy = 5;

    static readonly PerGame<Signal> matchEnded = new(() => new());

    readonly Dictionary<MatchStates, TeamMatchState> teamMatchStates;
    readonly TeamPvPManager teamPvPManager;
    (NetRoom? Room, double Began) phase;

    /// <summary>When this game last followed its master into a phase.</summary>
    readonly Dictionary<MatchStates, (NetRoom? Room, double At)> followed = [];

    public TeamMatchStateMachine(TeamPvPManager teamPvPManager)
    {
        this.teamPvPManager = teamPvPManager;
        teamMatchStates = new()
        {
            [MatchStates.NotInMatch] = new NotInMatch(this),
            [MatchStates.MatchIsRunning] = new MatchIsRunning(this),
            [MatchStates.MatchIsOver] = new MatchIsOver(this),
            [MatchStates.CountdownForNewMatch] = new CountdownForNewMatch(this),
        };
    }

    public static Signal OnMatchEnded => matchEnded.Value;

    /// <summary>Sets the phase in this game only.</summary>
    public MatchStates MatchState
    {
        get;
        set
        {
            if (value != field)
            {
                Log.Info($"The match: {value}");
                phase = default;
            }
            field = value;
        }
    }

    /// <summary>Since when this game sees the phase in this room.</summary>
    double PhaseBegan
    {
        get
        {
            if (phase.Room != Net.Room) phase = (Net.Room, Net.ServiceTime);
            return phase.Began;
        }
    }

    /// <summary>
    /// The end of the match in <see cref="Net.ServiceTime"/>, or 0 if it is not known. A room that names a later one than any match can have would
    /// keep everybody waiting.
    /// </summary>
    public double MatchEndTime
    {
        get => Net.Room?.Properties.Get(MATCH_END_TIME, 0.0) is { } end
            && end < Net.ServiceTime + MatchLength + COUNTDOWN_TO_NEXT_MATCH_LENGTH + inaccuracy ? end : 0;
        set => Net.Room?.Properties.Set(MATCH_END_TIME, value, forward: true);
    }

    double MatchLength => teamPvPManager.matchLengthInMins * 60;

    /// <summary>The difference in whole seconds, or zero if the end has passed.</summary>
    public static TimeSpan GetTimeSpan(double start, double end) => TimeSpan.FromSeconds(Math.Floor(Math.Max(0, end - start)));

    public void Tick()
    {
        if (Net.IsMaster && MatchState != MatchStates.NotInMatch && MatchEndTime == 0) StartCountdown(); // the last master has left nonsense
        teamMatchStates[MatchState].Tick();
    }

    /// <summary>Changes the phase. If this game is the master, the others follow.</summary>
    public void ChangeState(MatchStates state)
    {
        MatchState = state;
        if (!Net.IsMaster) return;

        Net.Room?.Properties.Set(PVP_STATE, (int)state);
        if (state == MatchStates.CountdownForNewMatch) SetMatchEndTime(COUNTDOWN_TO_NEXT_MATCH_LENGTH);
    }

    public void SetMatchEndTime(float delay)
    {
        if (Net.IsMaster) MatchEndTime = Net.ServiceTime + MatchLength + delay;
    }

    /// <summary>Reads the phase from the room. A new room begins with a countdown.</summary>
    public void RefreshMatchState()
    {
        if (Net.Room?.Properties.Get(PVP_STATE, -1) is not (> (int)MatchStates.NotInMatch and <= (int)MatchStates.CountdownForNewMatch and var state))
            ChangeState(MatchStates.CountdownForNewMatch);
        else MatchState = (MatchStates)state;
    }

    /// <summary>Balances the teams, because players who joined at the same moment may have chosen the same one.</summary>
    public void StartGame()
    {
        const int fairDifference = 1;

        if (Net.IsMaster && Math.Abs(teamPvPManager.GetNumPlayersOnTeam(TeamNumber.one) - teamPvPManager.GetNumPlayersOnTeam(TeamNumber.two)) > fairDifference)
            teamPvPManager.AllocateTeams();
        ChangeState(MatchStates.MatchIsRunning);
        teamPvPManager.UpdateTeamPlayers();
        teamPvPManager.pvpTeamScoreboard.Hide();
        if (IsTooSoonAgain(MatchStates.MatchIsRunning) || Net.OfflineMode) return; // who is away from the others goes on where he stood

        SoundManager.Instance?.PlayOnce(teamPvPManager.matchBegins, 1);
        GameManager.Instance?.cutsceneSequenceManager.CutShort(); // a player who was just defeated starts with the others
        teamPvPManager.ResetLocalPvPPlayers();
    }

    public void EndGame()
    {
        teamPvPManager.SettleScores();
        ChangeState(MatchStates.MatchIsOver);
        if (IsTooSoonAgain(MatchStates.MatchIsOver)) return;

        teamPvPManager.Celebrate();
        matchEnded.Value.Raise();
    }

    /// <summary>A master who begins and ends matches all the time would hold everybody at his starting place.</summary>
    bool IsTooSoonAgain(MatchStates state)
    {
        var last = followed.GetValueOrDefault(state);
        followed[state] = (Net.Room, Net.ServiceTime);
        return !Net.IsMaster && last.Room == Net.Room && Net.ServiceTime < last.At + SHOW_SCORES_DURATION + COUNTDOWN_TO_NEXT_MATCH_LENGTH - inaccuracy;
    }

    public void StartCountdown()
    {
        ChangeState(MatchStates.CountdownForNewMatch);
        teamPvPManager.ResetTeamScores();
        if (Net.IsMaster) teamPvPManager.AllocateTeams();
        teamPvPManager.SetLocalPlayerTeam(Net.LocalPlayer.GetTeam());
        teamPvPManager.UpdateTeamPlayers();
    }
}
