/*
 * Keeps the score of a running match in step between the master and the other games. A kill enters
 * through CountKill: the master raises its own numbers and writes them to the room and the killer,
 * while the others only note that they heard of it. Those games take over team scores when the
 * room's properties change, and SettleScores aligns team and player scores at the end. When the
 * master changes, the new one makes up the difference between kills heard and kills counted.
 */
using System.Collections.Frozen;

namespace PexloGames;

// The scores. The master alone counts the kills, in properties of the room and of the players, and everybody else reads them there.
partial class TeamPvPManager
{
    /// <summary>
    /// TeamNumber.none has no key here, so indexing with it throws. GoOnIn also copies these keys
    /// into a newly founded room.
    /// </summary>
    static readonly FrozenDictionary<TeamNumber, string> teamScoreKeys = new Dictionary<TeamNumber, string>
    {
        [TeamNumber.one] = "onescore",
        [TeamNumber.two] = "twoscore",
    }.ToFrozenDictionary();

    bool IsScoring => MatchState == TeamMatchStateMachine.MatchStates.MatchIsRunning;

    /// <summary>Between two matches.</summary>
    public bool ShowsResults => MatchState is TeamMatchStateMachine.MatchStates.MatchIsOver or TeamMatchStateMachine.MatchStates.CountdownForNewMatch;

    public int GetTeamScore(TeamNumber team) => pvpInformation.GetValueOrDefault(team)?.score ?? 0;

    /// <summary>Every game hears of every kill, but not in the same order as of the master's numbers, so it only remembers them.</summary>
    public void CountKill(NetPlayer killer)
    {
        if (!IsScoring) return;

        // Raised whether or not this game is the master, so that whoever becomes master later can
        // compare it with currentScore. The two calls below return at once in the other games.
        if (netPlayerToPvPPlayer.GetValueOrDefault(killer).Alive() is { } pvpPlayer) pvpPlayer.KillsHeardOf++;
        IncreasePvPPlayerScore(killer, 1);
        AddTeamScore(killer.GetTeam(), 1);
    }

    /// <summary>The last master may have gone, or stood still, before he counted the latest kills or heard who wants to change sides.</summary>
    protected override void OnMasterSwitched(NetPlayer master)
    {
        if (wishedTeam != TeamNumber.none) AskForTeam();
        if (!master.IsLocal || !IsInTeamMatch) return;

        // Points are given back first because that can raise currentScore, which the loop below
        // subtracts. In the other order the same kills could be counted twice.
        foreach (var player in Net.Players) ReturnPoints(player);
        foreach (var (player, pvpPlayer) in netPlayerToPvPPlayer.ToArray())
        {
            // With 7 kills heard and a currentScore of 5, missed is 2, and both the player and his
            // team gain 2. A difference of zero or less changes nothing.
            if (!pvpPlayer.IsAlive || pvpPlayer.KillsHeardOf - pvpPlayer.currentScore is not (> 0 and var missed)) continue;

            IncreasePvPPlayerScore(player, missed);
            AddTeamScore(player.GetTeam(), missed);
        }
    }

    public void IncreasePvPPlayerScore(NetPlayer player, int additional)
    {
        if (!IsScoring || !Net.IsMaster) return;

        if (netPlayerToPvPPlayer.GetValueOrDefault(player).Alive() is not { } pvpPlayer)
        {
            Debug.LogError("Attempted to increase PvP score for a player not found. Player: " + player.Name);
            return;
        }
        pvpPlayer.currentScore += additional;
        player.SetScore(pvpPlayer.currentScore);
        if (player.IsLocal) UpdateLocalPlayerScore(pvpPlayer.currentScore);
    }

    public void AddTeamScore(TeamNumber team, int additional)
    {
        if (!IsScoring || !Net.IsMaster || !pvpInformation.TryGetValue(team, out var information)) return;

        // The number here must change first, because SetTeamScoreOnServer sends information.score
        // as it stands.
        information.score += additional;
        SetTeamScoreOnServer(team);
        UpdateTeamScores();
    }

    public void ResetTeamScores()
    {
        ResetTeamScores(TeamNumber.one);
        ResetTeamScores(TeamNumber.two);
    }

    public void ResetTeamScores(TeamNumber team)
    {
        var information = pvpInformation[team];
        information.score = 0;
        // Only the master writes the zeros to the room and the players; the others clear just
        // their own copies.
        if (Net.IsMaster) SetTeamScoreOnServer(team);
        foreach (var player in information.players)
        {
            netPlayerToPvPPlayer.GetValueOrDefault(player).Alive()?.currentScore = 0;
            if (Net.IsMaster) player.SetScore(0);
            if (player.IsLocal) UpdateLocalPlayerScore(0);
        }
    }

    /// <summary>Sets the final score to the master's numbers, so that everybody sees the same winner.</summary>
    public void SettleScores()
    {
        foreach (var team in teamScoreKeys.Keys)
        {
            if (Net.IsMaster) SetTeamScoreOnServer(team);
            else TakeScoreOf(team);
        }
        foreach (var (player, pvpPlayer) in netPlayerToPvPPlayer)
        {
            if (Net.IsMaster) player.SetScore(pvpPlayer.currentScore);
            else TakeScoreOf(player);
        }
        UpdateTeamScores();
    }

    public void SetTeamScoreOnServer(TeamNumber team) => Net.Room?.Properties.Set(teamScoreKeys[team], pvpInformation[team].score);

    public void InitialiseTeamScore(TeamNumber team)
    {
        // A score already in the room wins, even for the master, so joining a match under way
        // keeps its result. Only a room without the key gets this game's number.
        if (Net.Room?.Properties.ContainsKey(teamScoreKeys[team]) == true) TakeScoreOf(team);
        else if (Net.IsMaster) SetTeamScoreOnServer(team);
    }

    public void UpdateTeamScores()
    {
        if (localPlayersTeam == TeamNumber.none) return;

        pvpTeamScoreUI.UpdateTeamScores(this);
        pvpTeamScoreboard.UpdateScores();
    }

    public void UpdateLocalPlayerScore(int newScore) => pvpScoreUI.UpdatePlayerScore(newScore);

    protected override void OnRoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed)
    {
        // The master skips this because its own count is the source of these numbers.
        if (Net.IsMaster || !IsInTeamMatch || MatchState == TeamMatchStateMachine.MatchStates.NotInMatch) return;

        foreach (var (team, key) in teamScoreKeys)
        {
            if (!changed.ContainsKey(key)) continue;

            TakeScoreOf(team);
            UpdateTeamScores();
        }
    }

    void TakeScoreOf(TeamNumber team) => pvpInformation[team].score = Net.Room!.Properties.GetWithin(teamScoreKeys[team], 0, ToldNumbers.MostPoints);

    void TakeScoreOf(NetPlayer player)
    {
        netPlayerToPvPPlayer.GetValueOrDefault(player).Alive()?.currentScore = player.GetScore();
        if (player.IsLocal) UpdateLocalPlayerScore(player.GetScore());
    }
}
