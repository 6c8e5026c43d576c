/*
 * Keeps a list of players for each side and rebuilds the rows from it in UpdateScores. SetToState
 * follows the phases of the match: it switches the result, the countdown and the close button, and
 * opens the board outside a running match. Team scores, the winner and the right to change teams
 * are read from the current TeamPvPManager, which may be absent. Changing a list doesn't always
 * redraw, so a caller that fills the teams must call UpdateScores afterwards.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>The kills of all players by team. It opens by itself after a match and shows the winner and the time until the next one.</summary>
public sealed partial class PvPTeamScoreboard : PopupWindow
{
    public Label allyTeamScoreLabel = null!, enemyTeamScoreLabel = null!;
    public Grid allyTeamScoreGrid = null!, enemyTeamScoreGrid = null!;
    public SceneObject endGameParent = null!, nextMatchParent = null!;
    public Label endGameHeader = null!, nextMatchCountdown = null!;
    public Button closeButton = null!, JoinTeamButton = null!;
    public Template playerScoreEntryPrefab = null!;

    readonly List<PvPPlayer> allyTeamPlayers = [], enemyTeamPlayers = [];
    /// <summary>
    /// The rows now in both grids, kept so that ClearRows can destroy them before the next drawing.
    /// </summary>
    readonly List<PlayerScoreEntry> pvpScores = [];
    TeamMatchStateMachine.MatchStates currentState;
    TimeSpan shownCountdown = TimeSpan.MinValue;

    static TeamPvPManager? Match => TeamPvPManager.Instance.Alive();

    public override void Show()
    {
        base.Show();
        HandleJoinTeamButton();
    }

    public void SetToState(TeamMatchStateMachine.MatchStates pvpState)
    {
        // Lets a caller repeat the same state without opening the board again or resetting its
        // parts.
        if (pvpState == currentState) return;

        currentState = pvpState;
        // This state is remembered, but the parts and the visibility of the board stay as they
        // are.
        if (pvpState == TeamMatchStateMachine.MatchStates.NotInMatch) return;

        ToggleEndGameUI(pvpState == TeamMatchStateMachine.MatchStates.MatchIsOver);
        ToggleNextMatchUI(pvpState == TeamMatchStateMachine.MatchStates.CountdownForNewMatch);
        ToggleCloseButton(pvpState == TeamMatchStateMachine.MatchStates.MatchIsRunning);
        // A running match doesn't open the board, and doesn't close one that is open either.
        if (pvpState != TeamMatchStateMachine.MatchStates.MatchIsRunning) Show();
    }

    /// <summary>
    /// Copies the players, so later changes to the caller's list have no effect here. It neither
    /// redraws nor takes them off the other side.
    /// </summary>
    public void InitialiseTeam(bool localPlayersTeam, IReadOnlyList<PvPPlayer> players)
    {
        var side = localPlayersTeam ? allyTeamPlayers : enemyTeamPlayers;
        side.Clear();
        side.AddRange(players);
    }

    public void AddPlayer(PvPPlayer player, bool onAllyTeam, bool updateDisplay)
    {
        // A player stands on one side at most: he is added once to his own and removed from the
        // other, which also covers a change of teams. Pass false for updateDisplay to add several
        // players and redraw once.
        var (side, other) = onAllyTeam ? (allyTeamPlayers, enemyTeamPlayers) : (enemyTeamPlayers, allyTeamPlayers);
        if (!side.Contains(player)) side.Add(player);
        other.Remove(player);
        if (updateDisplay) UpdateScores();
    }

    public void RemovePlayer(PvPPlayer player)
    {
        allyTeamPlayers.Remove(player);
        enemyTeamPlayers.Remove(player);
        UpdateScores();
    }

    public void ClearPlayers()
    {
        ClearRows();
        allyTeamPlayers.Clear();
        enemyTeamPlayers.Clear();
    }

    public void UpdateScores()
    {
        ClearRows();
        Fill(allyTeamScoreGrid, allyTeamPlayers);
        Fill(enemyTeamScoreGrid, enemyTeamPlayers);
        // Without a match the rows are still redrawn, but the totals, the result and the join
        // button stay as they were.
        if (Match is not { } match) return;

        allyTeamScoreLabel.text = Terms.Number(match.GetTeamScore(match.localPlayersTeam));
        enemyTeamScoreLabel.text = Terms.Number(match.GetTeamScore(match.enemyTeam));
        // A late point can change the winner, so a result that is on display is written again.
        if (endGameParent.ActiveSelf) WriteResult(match);
        HandleJoinTeamButton();
    }

    public void SetNextMatchCountdown(TimeSpan time)
    {
        if (time == shownCountdown) return;

        shownCountdown = time;
        nextMatchCountdown.text = time.ToString("c", CultureInfo.InvariantCulture);
    }

    public void ToggleEndGameUI(bool show)
    {
        endGameParent.ActiveSelf = show;
        if (show && Match is { } match) WriteResult(match);
    }

    public void ToggleNextMatchUI(bool show) => nextMatchParent.ActiveSelf = show;
    public void ToggleCloseButton(bool show) => closeButton.Object.ActiveSelf = show;
    /// <summary>
    /// Without a match the comparison is null == true, which is false, so the button is hidden.
    /// </summary>
    public void HandleJoinTeamButton() => JoinTeamButton.Object.ActiveSelf = Match?.GetCanLocalPlayerChangeTeams() == true;

    protected override void OnCreated() => JoinTeamButton.Clicks.Add(OnJoinTeamButtonClick);

    /// <summary>He may change again while he looks.</summary>
    protected override void Tick()
    {
        if (Showing) HandleJoinTeamButton();
    }

    void OnJoinTeamButtonClick() => Match?.OnTeamSwapButtonPressed();

    /// <summary>Writes who has won, in the team's colour.</summary>
    void WriteResult(TeamPvPManager match)
    {
        // A leading team without an entry in TeamData gives null. That means a draw, unless
        // TeamData is empty, when just the end of the match is announced.
        var winner = match.TeamData.GetValueOrDefault(match.LeadingTeam);
        endGameHeader.text = Terms.Say(match.TeamData.Count == 0 ? "Match Ended" : winner is null ? "DRAW!" : $"{winner.teamName.ToUpperInvariant()} TEAM WINS!");
        endGameHeader.Colour = winner?.Color ?? Colour.White;
    }

    /// <summary>A few players stand below each other, with their points below those of the team. Many need two columns.</summary>
    void Fill(Grid grid, List<PvPPlayer> players)
    {
        // Removes them from the stored list itself, not just from this drawing. They come back
        // only through AddPlayer or InitialiseTeam.
        players.RemoveAll(static player => !player.IsAlive);
        // Must come before the rows are made, because the index becomes the placement. Higher
        // scores come first: 5 stands before 3, and at equal scores the lower player number wins.
        players.Sort(ScoreSorting);
        var room = grid.Object.Get<Widget>()!.Size;
        // With cells 40 high and room for 200, five players fit in one column of full width; six
        // need 240 and get two columns of half the width.
        grid.perLine = players.Count * grid.cell.Y <= room.Y ? 1 : 2;
        grid.cell.X = room.X / grid.perLine;
        for (int i = 0; i < players.Count; i++)
        {
            var entry = Interface.AddChild(grid.Object, playerScoreEntryPrefab).Get<PlayerScoreEntry>()!;
            entry.Initialise(players[i], i + 1);
            // The prefab has its own width, so the row is fitted to the column computed above.
            entry.Object.Get<Widget>()!.width = grid.cell.X;
            pvpScores.Add(entry);
        }
        grid.Reposition();
    }

    /// <summary>Players with the same score stand in the same order on every screen.</summary>
    static int ScoreSorting(PvPPlayer player1, PvPPlayer player2) =>
        (player2.currentScore, player1.netPlayer?.Number).CompareTo((player1.currentScore, player2.netPlayer?.Number));

    void ClearRows()
    {
        foreach (var entry in pvpScores) Objects.Destroy(entry.Object);
        // Without this the next call would destroy the same entries again.
        pvpScores.Clear();
    }
}
