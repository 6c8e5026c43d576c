/*
 * Copies the players into a new list, so changing it leaves netPlayerToPvPPlayer as it is.
 */
namespace PexloGames;

public partial class TeamPvPManager
{
    public List<PvPPlayer> GetPvPPlayers() => [.. netPlayerToPvPPlayer.Values];
}
