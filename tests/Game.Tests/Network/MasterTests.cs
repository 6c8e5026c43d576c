/*
 * Starts three game hosts on one shared service and brings them into one room, then changes their
 * line delay or focus and checks which player number they take as master. xUnit builds a new
 * instance for each test, so every test begins with its own service and a freshly filled room.
 */
namespace PexloGames.Tests;

/// <summary>One player decides for all, and should be there and quick to answer.</summary>
public sealed class MasterTests : IDisposable
{
    static readonly Dictionary<string, string> content = new()
    {
        ["scenes/Meeting"] = """{ "children": { "Connection": { "DisconnectHandler": {} } } }""",
    };

    readonly ServiceHost service = new();
    readonly GameHost[] games;

    public MasterTests()
    {
        games = [.. new[] { "Ann", "Bob", "Eve" }.Select(name => new GameHost("Meeting", content, service: service))];
        foreach (var game in games)
        {
            game.Do(() => Net.Connect("2.00"));
            Together.RunUntil(() => game.Do(() => Net.InLobby), games);
            game.Do(() =>
            {
                // The loop waits for each game to be in the room before the next connects, so Ann
                // finds no listing and creates it while Bob and Eve join, in a fixed order.
                if (Net.Listings.Count > 0) Net.JoinRoom("Here");
                else Net.CreateRoom("Here", new());
            });
            Together.RunUntil(() => game.Do(() => Net.InRoom), games);
        }
    }

    /// <summary>
    /// A single element means all three games agree on the master.
    /// </summary>
    int[] Masters => [.. games.Select(game => game.Do(() => Net.Master.Number)).Distinct()];

    [Fact]
    public void Whoever_has_a_slow_line_hands_over_to_the_quickest()
    {
        games[0].Line.Delay = 0.14;
        games[1].Line.Delay = 0.12;
        games[2].Line.Delay = 0.05;
        Together.Run(7, games);
        // Eve is already quickest, yet 0.14 is not slow enough to move the role; 0.16 below is.
        Assert.Equal([1], Masters);

        games[0].Line.Delay = 0.16;
        Together.Run(4, games);
        Assert.Equal([3], Masters);
    }

    [Fact]
    public void Whoever_puts_the_game_aside_hands_over_at_once()
    {
        games[0].Do(() => App.Focus(false));
        Together.Run(0.1f, games);
        Assert.Equal([2], Masters);

        games[0].Do(() => App.Focus(true));
        Together.Run(0.1f, games);
        // Regaining focus does not take the role back.
        Assert.Equal([2], Masters);
    }

    public void Dispose()
    {
        foreach (var game in games) game.Dispose();
        service.Dispose();
    }
}
