namespace PexloGames.Tests;

public class PatrolTests
{
    const string route = """
        , "First": { "position": [30, 0, 30], "CustomPatrolPoint": { "waitTimeMin": 1, "waitTimeMax": 1 } },
          "Second": { "position": [40, 0, 30], "rotation": [0, 90, 0], "CustomPatrolPoint": { "waitTimeMin": 4, "waitTimeMax": 4 } },
          "Third": { "position": [40, 0, 40], "CustomPatrolPoint": { "waitTimeMin": 1, "waitTimeMax": 1 } },
          "Route": { "CustomPatrolSection": { "dinoPatrolPoints": ["First", "Second", "Third"] } },
          "Post": { "position": [-30, 0, 30], "rotation": [0, 180, 0], "CustomPatrolPoint": {} },
          "Guard": { "CustomPatrolSection": { "dinoPatrolPoints": ["Post"] } }
        """;

    [Fact]
    public void A_patrol_walks_from_point_to_point_and_looks_around_while_a_guard_stays()
    {
        using var paddock = new Paddock(more: route);
        var game = paddock.Game;
        var (walker, guard) = game.Do(() => (Spawn("Route"), Spawn("Guard")));
        var (first, second, third) = (new Vector3(30, 0, 30), new Vector3(40, 0, 30), new Vector3(40, 0, 40));
        Assert.InRange(Vector3.Distance(first, walker.Object.Position), 0, 0.5f);

        Assert.True(game.Player.RunUntil(() => Vector3.Distance(second, walker.Object.Position) < 0.5f, 20));
        game.Run(3.5f);
        Assert.InRange(Vector3.Distance(second, walker.Object.Position), 0, 0.5f);
        Assert.InRange(Vector3.Dot(Vector3.UnitX, walker.Object.Forward), 0.99f, 1);

        Assert.True(game.Player.RunUntil(() => Vector3.Distance(third, walker.Object.Position) < 0.5f, 20));
        Assert.True(game.Player.RunUntil(() => Vector3.Distance(first, walker.Object.Position) < 0.5f, 20));

        Assert.InRange(Vector3.Distance(new(-30, 0, 30), guard.Object.Position), 0, 0.5f);
        Assert.InRange(Vector3.Dot(-Vector3.UnitZ, guard.Object.Forward), 0.99f, 1);

        static Dino Spawn(string section) =>
            Objects.Named(section)!.Get<CustomPatrolSection>()!.SpawnDino(Assets.Load<CharacterData>("species/VelociraptorA")!, evolutionLevel: 1,
            dinoLevel: 3);
    }

    [Fact]
    public void Two_of_one_home_play_at_fighting_and_make_up_again()
    {
        using var paddock = new Paddock("VelociraptorA");
        var game = paddock.Game;
        var one = paddock.Dino;
        var other = paddock.AddDino("VelociraptorA", new(9, 0, 9), paddock.Rider);
        game.Frames(2);
        game.Do(() =>
        {
            Home home = new([one, other], Objects.Create<SpawnArea>());
            home.Yard.radius = 50;
            foreach (var dino in home.Dinos)
            {
                dino.EnableTamedDinoAI();
                dino.AI!.DinoHome = home;
            }
            Assert.True(one.AI!.StartAggressiveBehaviour(null));
        });
        game.Frames(2);
        game.Do(() => Assert.True(other.AI!.StartAggressiveBehaviour(one)));

        Assert.True(game.Player.RunUntil(() => one.battleEntity!.InCombat && other.battleEntity!.InCombat, 10));
        Assert.True(one.Object.IsFacingTarget(other.Object, 25));
        Assert.InRange(Vector3.Distance(one.Object.Position, other.Object.Position), 3, 7);

        Assert.True(game.Player.RunUntil(() => !one.battleEntity!.InCombat && !other.battleEntity!.InCombat, 12));
        Assert.False(game.Do(() => one.AI!.StartAggressiveBehaviour(other)));
    }

    sealed record Home(IReadOnlyList<Dino> Dinos, SpawnArea Yard) : IDinoHome;
}
