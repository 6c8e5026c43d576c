namespace PexloGames;

/// <summary>The teams of a team match.</summary>
public enum TeamNumber : byte { none, one, two }

/// <summary>The team and the points of each player. They are saved as properties of the player, so everybody reads the same.</summary>
public static class Teams
{
    public const string TeamKey = Rooms.Teams.Key, ScoreKey = Rooms.Teams.ScoreKey;

    public static TeamNumber GetTeam(this NetPlayer player) => (TeamNumber)Rooms.Teams.Of(player);

    /// <summary>Sends the team if it has changed. Works only in a room, and not while entering or leaving it.</summary>
    public static void SetTeam(this NetPlayer player, TeamNumber team) => Rooms.Teams.Set(Net.Session.Client, player, (byte)team);

    /// <summary>The players of a team, sorted by number.</summary>
    public static List<NetPlayer> GetPlayers(TeamNumber team) => [.. Net.Players.Where(player => player.GetTeam() == team)];

    public static int GetScore(this NetPlayer player) => player.Properties.GetWithin(ScoreKey, 0, ToldNumbers.MostPoints);

    /// <summary>In a room only the master can do that.</summary>
    public static void SetScore(this NetPlayer player, int score) => player.Properties.Set(ScoreKey, score);
}
