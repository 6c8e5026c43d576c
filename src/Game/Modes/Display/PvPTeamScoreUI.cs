/*
 * Shows the clock, scores and banners of a match from values that callers push in; nothing here
 * polls the match. The clock is rewritten on a change of time, the scores on each call once both
 * teams are known. ToggleScoreboard opens or closes the separate scoreboard.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>The remaining time and the score of a match. A click opens the scoreboard.</summary>
public sealed class PvPTeamScoreUI : Component
{
    public Label matchTimerLabel = null!, allyTeamName = null!, allyTeamScore = null!, enemyTeamName = null!, enemyTeamScore = null!;
    public Sprite allyTeamBanner = null!, enemyTeamBanner = null!;
    public PvPTeamScoreboard pvpTeamScoreboard = null!;

    /// <summary>
    /// No real time left equals this, so the first call of SetTimeLeft writes the label.
    /// </summary>
    TimeSpan shown = TimeSpan.MinValue;

    public void SetTimeLeft(TimeSpan time)
    {
        if (time == shown) return;

        shown = time;
        // Four minutes and five seconds become 00:04:05. A fraction of a second would add seven
        // decimals, so whole seconds keep the label short.
        matchTimerLabel.text = time.ToString("c", CultureInfo.InvariantCulture);
    }

    public void UpdateTeamScores(TeamPvPManager pvpManager)
    {
        // Until both sides are assigned there is no score to ask for, and the labels keep their
        // text.
        if (pvpManager.localPlayersTeam == TeamNumber.none || pvpManager.enemyTeam == TeamNumber.none) return;

        allyTeamScore.text = Terms.Number(pvpManager.GetTeamScore(pvpManager.localPlayersTeam));
        enemyTeamScore.text = Terms.Number(pvpManager.GetTeamScore(pvpManager.enemyTeam));
    }

    public void UpdateTeamDisplay(PvPTeamSO ally, PvPTeamSO enemy)
    {
        UpdateTeamDisplay(allyTeamName, allyTeamBanner, ally);
        UpdateTeamDisplay(enemyTeamName, enemyTeamBanner, enemy);
    }

    [ByName]
    public void ToggleScoreboard()
    {
        if (pvpTeamScoreboard.Showing)
        {
            pvpTeamScoreboard.Hide();
            return;
        }
        Tell.Nothing(); // it would lie over the first line
        pvpTeamScoreboard.Show();
    }

    static void UpdateTeamDisplay(Label nameLabel, Sprite banner, PvPTeamSO teamSO)
    {
        nameLabel.text = teamSO.ShownName.ToUpperInvariant();
        banner.Colour = teamSO.Color;
    }
}
