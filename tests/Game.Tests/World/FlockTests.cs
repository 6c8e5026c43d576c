namespace PexloGames.Tests;

public class FlockTests
{
    [Fact]
    public void What_soars_over_the_valley_uses_its_wings_also_after_it_was_hidden()
    {
        using var game = GameHost.InBase();
        var flyer = game.Do(() => Objects.First<Soarer>()!.Object);
        Assert.Contains(State(), flight);

        game.Do(() => flyer.ActiveSelf = false);
        game.Run(0.1f);
        game.Do(() => flyer.ActiveSelf = true);
        game.Run(1);
        Assert.Contains(State(), flight);

        string State() => game.Do(() => flyer.Get<Animator>()!.State.Name);
    }

    [Theory]
    [InlineData(-2), InlineData(0.5f), InlineData(4)]
    public void It_makes_room_for_whoever_flies_in_its_way(float higher)
    {
        using var game = GameHost.InBase();
        var (flyer, other) = game.Do(() =>
        {
            var flyer = Objects.First<Soarer>()!.Object;
            var other = DinoSpawner.SpawnAIDino(Keeping.Wild(CharacterDataList.DinosaurIDs.PteranodonA, level: 3), null, flyer.Position, Quaternion.Identity,
                worldPositionStays: true, isOwnedByPlayer: false);
            return (flyer, other.Object);
        });
        game.Frames(2);
        var place = game.Do(() =>
        {
            var centre = flyer.Parent!.Position;
            return centre + Vector3.Transform(flyer.Position - centre, Turn.Yaw(40)) + new Vector3(0, higher, 0);
        });
        float nearest = float.PositiveInfinity;
        for (int frame = 0; frame < 8 * Time.FramesPerSecond; frame++)
        {
            game.Do(() => other.Position = place);
            game.Frames(1);
            nearest = MathF.Min(nearest, game.Do(() => Vector3.Distance(flyer.Position, place)));
        }
        Assert.InRange(nearest, 7, 12);
    }

    static readonly string[] flight = ["Fly", "Glide"];
}
