namespace Rooms;

/// <summary>The teams of the players: 1, 2, or 0 for none. They are stored in the players' properties, so all clients agree.</summary>
public static class Teams
{
    public const string Key = "team";

    /// <summary>How many points a player has made. Only the master writes that, and nobody brings any along into a room.</summary>
    public const string ScoreKey = "score";

    public static byte Of(Player player) => player.Properties.Get(Key, (byte)0) is var team and <= 2 ? team : (byte)0;

    /// <summary>The members in the order of the room's list.</summary>
    public static List<Player> Members(Room room, byte team) => [.. room.Players.Where(player => Of(player) == team)];

    /// <summary>Sets the team if it changes. It does nothing while the player is disconnected, or entering or leaving a room.</summary>
    public static void Set(RoomClient client, Player player, byte team)
    {
        bool isReady = client.IsConnected && client.State is not (ClientState.Joining or ClientState.Leaving);
        if (isReady && Of(player) != team) player.Properties.Set(Key, team);
    }
}
