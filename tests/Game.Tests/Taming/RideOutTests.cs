namespace PexloGames.Tests;

/// <summary>The player's first dinosaur, in the real base.</summary>
public class RideOutTests
{
    /// <summary>Places 0 and 1 are free.</summary>
    [Fact]
    public void From_its_wheel_a_dinosaur_leaves_the_habitat_in_which_it_lives()
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            for (int i = 0; i < 2; i++) HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.C);
            Keeping.Give("VelociraptorA");
            Keeping.Give("TriceratopsA");
            for (int id = 0; id < 2; id++) HabitatManager.Instance.RemoveHabitat(id);
        });
        game.Run(5);
        var home = game.Do(() => HabitatManager.Instance.GetHabitatWithID(2)!);
        game.Do(() =>
        {
            ((PlayerDino)home.Dinos[0].dinoBlueprint!).SetIsSaddled(true);
            var wheel = Objects.All<UIContextWheelDinoSerializable>().First(static wheel => wheel.wheelType == ContextWheelType.DinoContextWheelInHabitat);
            wheel.attachedDino = home.Dinos[0];
            wheel.RideDino();
        });
        game.Run(1);
        Assert.Equal((Species.Velociraptor, 0, false), game.Do(() => (Game.CurrentMountedDino!.species, home.Dinos.Count, home.CanDestroyHabitat)));
    }

    [Fact]
    public void A_dinosaur_is_ridden_out_of_its_habitat_and_goes_home_again()
    {
        using var game = GameHost.InBase();
        var home = game.Do(() =>
        {
            Keeping.Give("TriceratopsA");
            HabitatManager.Instance.GetAllInhabitants()[0].SetIsSaddled(true);
            return HabitatManager.Instance.builtHabitatsInScene[0];
        });
        game.Run(1);
        var inside = Assert.Single(home.Dinos);
        Assert.InRange(Vector3.Distance(inside.Object.Position, home.Object.Position), 0, 14);

        game.Do(() => HabitatManager.Instance.MoveOutOfHabitat(inside, home, playAsWild: false));
        game.Run(1);
        game.Do(() =>
        {
            Assert.Equal((0, 1, true), (home.Dinos.Count, HabitatManager.Instance.InhabitantCount, Game.CurrentMountedDino!.OutOfHabitat));
            HabitatManager.Instance.ReturnToHabitat(Game.CurrentMountedDino!);
        });
        game.Run(1);
        game.Do(() =>
        {
            Assert.Null(Game.CurrentOutOfHabitatDino);
            Assert.Same(home, Assert.Single(home.Dinos).Object.GetAbove<Habitat>());
        });
    }

    [Theory]
    [InlineData("BrontosaurusA"), InlineData("Spinosaurus"), InlineData("TriceratopsA"), InlineData("VelociraptorA")]
    public void Who_fetches_a_dinosaur_before_a_house_does_not_sit_in_the_house(string kind)
    {
        using var game = GameHost.InBase();
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("House") { Position = new(20.9f, 6.5f, -50), Rotation = Turn.Yaw(76) }));
        game.Run(1.5f);
        game.Do(() =>
        {
            var (place, ahead) = (Game.LocalRider!.Object.Position, Game.LocalRider.Object.Forward);
            Assert.True(IsInHouse(place + 1.8f * ahead));

            Keeping.Give(kind).Ride();
            var body = Footprint.Of(Game.CurrentMountedDino!.Object);
            Assert.DoesNotContain(Enumerable.Range(-10, 21), tenth => IsInHouse(body.Middle + tenth / 10f * body.Spine));
            Assert.InRange(Vector3.Distance(place, body.Middle), 0, 12);
        });

        static bool IsInHouse(Vector3 place) => Physics.OverlapSphere(place + 1.5f * Vector3.UnitY, 0.3f, LayerMask.Everything)
            .Any(static thing => thing.Object.Name.StartsWith("Hut", StringComparison.Ordinal));
    }

    /// <summary>On foot he would fall with the next blow.</summary>
    [Fact]
    public void Whose_waiting_mount_has_fallen_rides_another_one_into_the_fight()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            foreach (var kind in (string[])["TriceratopsA", "VelociraptorA"]) Keeping.Give(kind).SetIsSaddled(true);
            HabitatManager.Instance.GetAllInhabitants()[0].Ride();
        });
        game.Run(1);
        game.Do(static () => Game.LocalRider!.DismountInstant());
        game.Run(1);
        game.Do(static () =>
        {
            Game.LocalRider!.CurrentBattleEntity.AddTargetter(new SceneObject("Hunter"));
            Assert.True(HabitatManager.Instance.RefusesChangeInFight());
            var waiting = Game.LocalRider.lastMountedDino!.battleEntity!;
            waiting.ApplyDamage(waiting, 1e6f);
        });
        game.Run(0.5f);
        game.Do(static () => DinoIndexViewParent.instance!.ShowDinoInIndexView(HabitatManager.Instance.GetAllInhabitants()[1]));
        game.Run(2);
        game.Player.Press(Key.R);
        game.Run(1);
        Assert.Equal(Species.Velociraptor, game.Do(static () => Game.CurrentMountedDino?.species));
    }

    [Fact]
    public void The_next_one_is_not_taken_for_the_one_that_was_sold()
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            Keeping.Give("TriceratopsA").SetIsSaddled(true);
            HabitatManager.Instance.GetAllInhabitants()[0].Ride();
        });
        game.Run(1);
        game.Do(() => HabitatManager.Instance.ReturnToHabitat(Game.CurrentMountedDino!));
        game.Run(1);
        game.Do(() => HabitatManager.Instance.RemoveDino(HabitatManager.Instance.builtHabitatsInScene[0].Dinos[0]));
        game.Run(1);
        game.Do(() => Keeping.Give("TriceratopsA"));

        Assert.Null(game.Do(() => HabitatManager.Instance.LastOut));
    }
}
