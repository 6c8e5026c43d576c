namespace PexloGames.Tests;

/// <summary>Whatever keeps a player from the others: he soon plays, and knows why he is alone.</summary>
public class WaitingTests
{
    static string Told(GameHost game)
    {
        game.Player.RunUntil(() => UIFramework.Instance is { IsShowingInfo: true }, 20);
        return game.Told;
    }

    [Theory]
    [InlineData(1, 1000, 12)]
    [InlineData(1000, 1, 1)]
    public void Where_there_is_no_place_left_the_player_goes_on_alone_and_hears_why(int players, int rooms, int playersInRoom)
    {
        using var service = new ServiceHost(new() { MostPlayers = players, MostRooms = rooms, PlayersPerRoom = playersInRoom });
        using GameHost ann = GameHost.InBase(service, "Ann"), bob = GameHost.InBase(service, "Bob");
        Assert.Equal((false, true), (ann.Do(() => Net.OfflineMode), bob.Do(() => Net.OfflineMode)));
        Assert.Equal("The server is full. You're playing on alone", Told(bob));
    }

    [Theory]
    [InlineData(RoomType.Normal), InlineData(RoomType.Survival), InlineData(RoomType.TeamPvP)]
    public void Nobody_waits_for_ever_for_a_room(RoomType room)
    {
        using var service = new ServiceHost();
        using var ann = GameHost.InBase(service, "Ann");
        ann.Line.IsMuted = true;
        double begin = service.Now;
        ann.Travel(SceneNames.JUNGLE_SCENE, room);
        Assert.InRange(service.Now - begin, 10, 20);
        Assert.True(ann.Do(() => Net.OfflineMode));
        if (room == RoomType.TeamPvP) ann.RunUntilHome();
        Assert.StartsWith("The others can't be reached.", Told(ann));

        ann.Line.IsMuted = false;
        Together.RunUntil(() => ann.Do(() => !Net.OfflineMode && Net.InRoom), ann);
        Assert.Equal("You're online", Told(ann));
    }
}
