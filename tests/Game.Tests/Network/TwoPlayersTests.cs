namespace PexloGames.Tests;

/// <summary>Two real players in the main scene.</summary>
public class TwoPlayersTests
{
    static void Enter(GameHost game, params GameHost[] all)
    {
        game.Do(() => Net.Connect("2.00"));
        Together.RunUntil(() => game.Do(() => Net.InLobby), all);
        game.Do(() =>
        {
            if (Net.Listings.Count > 0) Net.JoinRoom(Net.Listings[0].Name);
            else Net.CreateRoom("Here", new());
        });
        Together.RunUntil(() => game.Do(() => Net.InRoom), all);
    }

    [Fact]
    public void They_see_each_other()
    {
        using var service = new ServiceHost();
        using var ann = new GameHost("MainScene", service: service);
        using var bob = new GameHost("MainScene", service: service);
        Enter(ann, ann, bob);
        Enter(bob, ann, bob);
        ann.Do(() => PlayerSpawner.instance!.SpawnPlayer());
        bob.Do(() => PlayerSpawner.instance!.SpawnPlayer());
        Together.Run(ann, bob, 2);
        Assert.Equal(2, ann.Do(() => Objects.All<Rider>().Count()));
        Assert.Equal(2, bob.Do(() => Objects.All<Rider>().Count()));
    }
}
