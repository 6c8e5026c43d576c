/*
 * Closes the team scoreboard by passing the call on to Hide.
 */
namespace PexloGames;

public partial class PvPTeamScoreboard
{
    [ByName] public void CloseScoreboard() => Hide();
}
