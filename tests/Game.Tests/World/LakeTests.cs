namespace PexloGames.Tests;

public class LakeTests
{
    [Fact]
    public void One_wades_into_the_lake_and_never_under_water()
    {
        using var game = GameHost.InBase();
        var rider = game.Do(() => Game.LocalRider!);
        game.Do(() => rider.joyPawn.MoveTo(new(0, 3, 25)));
        game.Player.Hold(Key.W, 6);
        Assert.InRange(rider.Object.Position.Y, -1.5f, -0.5f);

        var water = game.Do(() => Objects.First<WaterGenerator>()!.Object.Get<MeshRenderer>()!);
        Assert.Equal(0, water.Bounds.Max.Y);
        Assert.InRange(water.Mesh!.Triangles.Length / 3, 10_000, 60_000);
    }
}
