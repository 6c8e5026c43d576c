namespace PexloGames.Tests;

/// <summary>Animals that walk by themselves, on a field with a gorge that only a link crosses.</summary>
public sealed class AnimalMovementTests : IDisposable
{
    const string gorge = """
        { "children": {
          "Ground": { "NavSurface": {}, "each": { "layer": "floor", "BoxCollider": { "size": [40, 1, 40], "centre": [0, -0.5, 0] } }, "children": {
            "Near": {}, "Far": { "position": [0, 0, 50] } } },
          "Crossing": { "position": [0, 0, 20], "NavLink": { "start": [0, 0, -1], "end": [0, 0, 11] } },
          "Animal": { "Animator": { "model": "dinosaurs/PteranodonA", "controller": "animation/Dinosaur" }, "NavAgent": {},
            "FlyingAnimalMovement": { "isFlyingAnimal": true }, "HorseStationaryAnimator": {} }
        } }
        """;

    readonly GameHost game = new("Gorge", new Dictionary<string, string> { ["scenes/Gorge"] = gorge });
    readonly FlyingAnimalMovement animal;

    public AnimalMovementTests()
    {
        animal = game.Do(() => Objects.First<FlyingAnimalMovement>()!);
        game.Do(() => animal.SetTopSpeed(MovementSpeed.Run));
    }

    public void Dispose() => game.Dispose();

    (string, bool) State => game.Do(() => (animal.currentState.ToString(), animal.anim.GetBool("moving")));

    [Fact]
    public void While_it_stands_it_does_something_now_and_then_but_never_by_the_clock()
    {
        List<(string State, int Frame)> acts = [];
        for (int frame = 0; frame < 60 * 60; frame++)
        {
            game.Frames(1);
            string now = game.Do(() => animal.anim.State.Name);
            if (acts is not [.., var last] || last.State != now) acts.Add((now, frame));
        }
        string[] done = [.. acts.Select(act => act.State).Where(state => state != "Idle")];
        int[] pauses = [.. acts.Zip(acts.Skip(1)).Where(pair => pair.First.State == "Idle").Select(pair => (pair.Second.Frame - pair.First.Frame) / 30)];

        Assert.InRange(done.Length, 5, 12);
        Assert.All(done.Zip(done.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
        Assert.InRange(pauses.Distinct().Count(), 4, pauses.Length);
    }

    [Fact]
    public void It_walks_where_it_is_sent_and_stands_there()
    {
        bool hasArrived = false;
        game.Do(() =>
        {
            animal.ReturnedToIdle.Add(() => hasArrived = true);
            animal.MoveToPosition(new(10, 0, 10));
        });
        game.Run(1);
        Assert.Equal(("MOVING", true), State);
        Assert.True(game.Do(() => animal.anim.GetFloat("velz")) > 0.5f);

        game.Run(12);
        Assert.True(hasArrived);
        Assert.Equal(("IDLE", false), State);
        Assert.InRange(Vector3.Distance(animal.Object.Position, new(10, 0, 10)), 0, 0.5f);
    }

    [Fact]
    public void What_is_done_standing_waits_for_nothing_else_and_holds_the_animal()
    {
        var acting = game.Do(() => animal.Object.Get<HorseStationaryAnimator>()!);
        game.Do(() => animal.MoveToPosition(new(10, 0, 0)));
        game.Run(1);
        game.Do(acting.Howl);
        Assert.Equal("MOVING", State.Item1);

        game.Run(10);
        game.Do(acting.LieDown);
        game.Do(() => animal.MoveToPosition(Vector3.Zero));
        Assert.Equal(("STATIONARY_ANIM", false), State);
        Assert.True(acting.lyingDown);
    }

    [Fact]
    public void In_the_air_it_keeps_its_height_and_crosses_gorges_and_afterwards_it_may_walk_where_it_could_before()
    {
        var onFoot = game.Do(() => animal.navAgent.areas = 1 | 1 << Navigation.AreaNamed("Jump"));
        game.Do(animal.SwitchFlyingOnOff);
        game.Do(animal.SwitchFlyingOnOff); // too early: it is still taking off
        game.Run(8);
        Assert.True(animal.flying);
        Assert.InRange(animal.Object.Position.Y, 3.9f, 4.1f);

        game.Do(() => animal.MoveToPosition(new(0, 0, 50)));
        game.Run(6);
        game.Do(() =>
        {
            if (animal.navAgent.IsOnLink) animal.Jump();
        });
        game.Run(25);
        Assert.InRange(Vector3.Distance(animal.Object.Position, new(0, 4, 50)), 0, 1);

        game.Do(animal.SwitchFlyingOnOff);
        game.Run(8);
        Assert.Equal((false, onFoot), (animal.flying, animal.navAgent.areas));
        Assert.InRange(animal.Object.Position.Y, -0.1f, 0.1f);
    }
}
