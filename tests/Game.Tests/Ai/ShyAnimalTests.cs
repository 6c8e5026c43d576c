namespace PexloGames.Tests;

public class ShyAnimalTests
{
    [Fact]
    public void Small_animals_run_from_the_player_and_come_back_when_he_has_gone()
    {
        using var game = GameHost.InBase(withHerds: true);
        var group = game.Do(() => Objects.All<ShyGroup>().First(group => group.animal.Name.EndsWith("Runner")));
        var home = group.Object.Position;
        GoTo(home + new Vector3(0, 0, 120));
        Assert.Empty(group.Object.GetAllBelow<ShyAnimal>());

        GoTo(home + new Vector3(0, 0, 40));
        ShyAnimal[] animals = game.Do(() => group.Object.GetAllBelow<ShyAnimal>().ToArray());
        Assert.Equal(group.many, animals.Length);
        Assert.All(animals, one => Assert.InRange(Vector3.Distance(one.Object.Position, home), 0, 10));

        GoTo(home);
        game.Run(4);
        Assert.All(animals, one => Assert.InRange(Vector3.Distance(one.Object.Position, home), 15, 60));

        GoTo(home + (animals[0].Object.Position - home).Normalised() * 100);
        Assert.True(animals[0].Object.IsActive, "it vanished before his eyes because its home is far away");

        GoTo(home + new Vector3(0, 0, 75));
        game.Run(60);
        Assert.All(animals, one => Assert.InRange(Vector3.Distance(one.Object.Position, home), 0, 12));

        void GoTo(Vector3 place)
        {
            game.Do(() => Game.LocalRider!.joyPawn.MoveTo(place));
            game.Run(0.5f);
        }
    }

    [Fact]
    public void None_runs_through_the_picture_of_a_film()
    {
        using var game = GameHost.InBase(withHerds: true);
        StorySteps.GoTo(game, "Find a Tyrannosaurus of your own");
        Assert.True(game.Player.RunUntil(static () => StorySteps.IsFilmShown, 3));
        game.Run(0.5f);
        var runner = game.Do(static () =>
        {
            var eye = Camera.Main!.Object;
            return Objects.Copy(Objects.All<ShyGroup>().First(static group => group.animal.Name.EndsWith("Runner")).animal, eye.Position + eye.Forward * 5);
        });
        game.Frames(2);
        Assert.Equal(1, game.Do(() => Dither.ShareOf(runner)));
        Assert.True(game.Player.RunUntil(static () => !StorySteps.IsFilmShown, 10));
        game.Frames(2);
        Assert.Equal(0, game.Do(() => Dither.ShareOf(runner)));
    }

    [Theory]
    [InlineData(null, 17, false)]
    [InlineData("VelociraptorA", 17, false)]
    [InlineData("Trex", 17, true)]
    [InlineData(null, 5, true)]
    public void The_bigger_who_comes_the_sooner_they_run(string? mount, float near, bool flee)
    {
        using var game = GameHost.InBase(withHerds: true);
        var group = game.Do(() => Objects.All<ShyGroup>().First(group => group.animal.Name.EndsWith("Runner")));
        if (mount is not null) game.Do(() =>
        {
            var record = Keeping.Give(mount, 2);
            record.SetIsSaddled(true);
            record.Ride();
        });
        game.Run(1);
        game.Do(() => Game.LocalRider!.joyPawn.MoveTo(group.Object.Position + new Vector3(0, 0, near)));
        game.Run(2);
        Assert.Equal(flee, game.Do(() => group.Object.GetAllBelow<ShyAnimal>().Any(one => Vector3.Distance(one.Object.Position, group.Object.Position) > 9)));
    }

    [Fact]
    public void They_make_room_for_the_giant_of_a_film()
    {
        using var game = GameHost.InBase(withHerds: true);
        var group = game.Do(() => Objects.All<ShyGroup>().First(group => group.animal.Name.EndsWith("Flyer")));
        game.Do(() => Game.LocalRider!.joyPawn.MoveTo(group.Object.Position + new Vector3(0, 0, 40)));
        game.Run(1);
        var film = game.Do(() => Objects.Copy(Assets.Template("quests/Admirer")!, group.Object.Position, Quaternion.Identity));
        game.Do(() => film.ActiveSelf = true);
        game.Run(1);
        Assert.All(group.Object.GetAllBelow<ShyAnimal>(), one => Assert.InRange(Vector3.Distance(one.Object.Position, group.Object.Position), 0, 10));

        game.Do(() => film.Find("Tyrant")!.ActiveSelf = true);
        game.Run(6);
        Assert.All(group.Object.GetAllBelow<ShyAnimal>(), one => Assert.InRange(Vector3.Distance(one.Object.Position, group.Object.Position), 20, 90));
    }

    [Fact]
    public void Who_flies_off_lands_elsewhere()
    {
        using var game = GameHost.InBase(withHerds: true);
        var group = game.Do(() => Objects.All<ShyGroup>().First(group => group.animal.Name.EndsWith("Flyer")));
        game.Do(() => Game.LocalRider!.joyPawn.MoveTo(group.Object.Position));
        game.Run(2);
        ShyAnimal[] animals = game.Do(() => group.Object.GetAllBelow<ShyAnimal>().ToArray());
        Assert.All(animals, one => Assert.True(HeightOf(one) > 2));
        game.Run(12);
        Assert.All(animals, one => Assert.InRange(HeightOf(one), -0.1f, 0.1f));
        Assert.All(animals, one => Assert.False(one.Object.Get<Animator>()!.GetBool("flying")));

        float HeightOf(ShyAnimal one) => game.Do(() => one.Object.Position.Y - Stroll.OnGround(one.Object.Position).Y);
    }
}
