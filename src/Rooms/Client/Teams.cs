namespace Rooms;

/// <summary>Who plays in which team: 1, 2, or 0 for none. Every client reads the same from the players' properties.</summary>
public static class Teams
{
    const string Key = "team";

    public static byte TeamOf(Player player) => player.Properties.Get(Key, (byte)0) is var team and <= 2 ? team : (byte)0;

    /// <summary>The members in the order of the room's list.</summary>
    public static List<Player> Members(Room room, byte team) => [.. room.Players.Where(player => TeamOf(player) == team)];

    /// <summary>Writes only what changes.</summary>
    public static void SetTeam(Player player, byte team)
    {
        if (TeamOf(player) != team) player.Properties.Set(Key, team);
    }
}
