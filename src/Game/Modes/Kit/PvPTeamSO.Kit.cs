/*
 * Lets other code read teamName without being able to set it.
 */
namespace PexloGames;

public partial class PvPTeamSO
{
    public string TeamName => teamName;
}
