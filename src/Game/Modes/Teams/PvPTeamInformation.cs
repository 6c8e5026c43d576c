/*
 * Keeps a team's players and score in this game's memory; TeamPvPManager copies the score to and
 * from the room's properties.
 */
namespace PexloGames;

/// <summary>The players of a team and its kills.</summary>
public sealed partial class PvPTeamInformation(TeamNumber team)
{
    public List<NetPlayer> players { get; } = [];
    public int score { get; set; }

    public void AddPlayer(NetPlayer player) => players.Add(player);
    public void RemovePlayer(NetPlayer player) => players.Remove(player);
    public void ClearPlayers() => players.Clear();

    public void Reset()
    {
        ClearPlayers();
        score = 0;
    }
}
