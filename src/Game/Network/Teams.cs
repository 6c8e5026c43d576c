namespace PexloGames;

/// <summary>The sides of a team match.</summary>
public enum TeamNumber : byte { none, one, two }

/// <summary>Who plays for whom, and with how many points: written on the players themselves, so that everybody reads the same.</summary>
public static class Teams
{
    public const string TeamKey = Rooms.Teams.Key, ScoreKey = "score";

    public static TeamNumber GetTeam(this NetPlayer player) => (TeamNumber)Rooms.Teams.Of(player);

    /// <summary>Writes only a change, and only while connected and neither entering nor leaving a room.</summary>
    public static void SetTeam(this NetPlayer player, TeamNumber team) => Rooms.Teams.Set(Net.Session.Client, player, (byte)team);

    /// <summary>The room's players of that team, by number.</summary>
    public static List<NetPlayer> GetPlayers(TeamNumber team) => [.. Net.Players.Where(player => player.GetTeam() == team)];

    public static int GetScore(this NetPlayer player) => player.Properties.Get(ScoreKey, 0);
    public static void SetScore(this NetPlayer player, int score) => player.Properties.Set(ScoreKey, score);
}
