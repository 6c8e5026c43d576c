namespace PexloGames.Tests;

/// <summary>Somebody with wings who wants to see what lies behind the mountains.</summary>
public class HeadwindTests
{
    const float land = 512, sightOfItsEnd = 40;

    [Theory]
    [MemberData(nameof(WaysTests.Areas), MemberType = typeof(WaysTests))]
    public void Nobody_flies_out_of_the_world(string area)
    {
        const int ways = 8;
        using var game = GameHost.InBase();
        if (area != "Base")
        {
            game.Travel(area == "Jungle" ? SceneNames.JUNGLE_SCENE : SceneNames.SNOW_SCENE);
            game.SendHerdsAway();
        }
        var pawn = game.Do(() =>
        {
            var rider = Game.LocalRider!;
            Keeping.Saddle("PteranodonA", level: 5);
            return rider.joyPawn;
        });
        game.Player.Hold(Key.Shift, 2);
        Assert.True(pawn.isFlying);

        game.Do(() => Input.Set(Key.W, true));
        for (int way = 0; way < ways; way++)
            foreach (float height in new[] { 8, 60, 400 })
            {
                game.Do(() =>
                {
                    var facing = Turn.Yaw(way * 360f / ways);
                    var place = Vector3.Transform(Vector3.UnitZ, facing);
                    place *= 410 / MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Z)); // the land is a square, and has corners
                    var ground = Terrain.Active!.Object.Position.Y + Terrain.Active.HeightAt(place);
                    (pawn.Object.Position, pawn.Object.Rotation) = (place with { Y = MathF.Max(ground, 0) + height }, facing);
                });
                for (int second = 0; second < 6; second++)
                {
                    game.Run(1);
                    var place = Vector3.Abs(pawn.Object.Position);
                    Assert.True(MathF.Max(place.X, place.Z) < land - sightOfItsEnd, $"{way} of {ways}, {height} above the ground: {pawn.Object.Position}");
                }
            }
    }
}
