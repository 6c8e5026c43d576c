/*
 * Checks the engine's angles, turns, rays, smoothing and random numbers against values that can be
 * worked out by hand. The tests share no state, and only the one for luck starts a game, within
 * which it calls Chance. Where float arithmetic may be slightly off, results are rounded or
 * compared with a tolerance.
 */
namespace PexloGames.Tests;

public class MathsTests
{
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(10, 200, 350)]
    [InlineData(80, 90, 30)]
    [InlineData(330, 1, 359)]
    public void Angles_are_read_as_they_were_set(float x, float y, float z)
    {
        // The angles must come back as they went in, so 350 may not be read as -10.
        var angles = Turn.Angles(Turn.By(new(x, y, z)));
        Assert.Equal((x, y, z), (MathF.Round(angles.X, 1), MathF.Round(angles.Y, 1), MathF.Round(angles.Z, 1)));
    }

    [Fact]
    public void Right_is_a_positive_turn()
    {
        Assert.Equal(90, Numbers.AngleAbout(Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY), 0.01);
        Assert.True(Vector3.Distance(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Turn.FromTo(Vector3.UnitZ, Vector3.UnitX))) < 1e-5f);
        // Opposite directions have no single axis between them, yet the result must be a half
        // turn.
        Assert.True(Vector3.Distance(-Vector3.UnitZ, Vector3.Transform(Vector3.UnitZ, Turn.FromTo(Vector3.UnitZ, -Vector3.UnitZ))) < 1e-5f);
        Assert.Equal(30, Turn.Between(Turn.Yaw(20), Turn.Toward(Turn.Yaw(20), Turn.Yaw(-90), 30)), 0.01);
        // The shorter way from 10 to 350 goes back by 20, not on by 340.
        Assert.Equal(-20, Numbers.AngleTo(10, 350), 0.001);
    }

    /// <summary>From (0, 0, -2) on. Where it lies in a side, or only touches an edge, it meets the box.</summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(1, 0, true)]
    [InlineData(-1, 0, true)]
    [InlineData(1, -1, true)]
    [InlineData(1.01f, 0, false)]
    [InlineData(0, -1.01f, false)]
    public void A_ray_meets_a_box_also_in_its_sides(float x, float y, bool isMet)
    {
        var box = Bounds.Around(Vector3.Zero, new(2));
        var from = new Vector3(x, y, -2);
        // Both are the same direction, but dividing by -0 gives minus infinity where 0 gives plus
        // infinity, which can matter to a ray that runs within a side.
        foreach (var way in new[] { Vector3.UnitZ, new(-0f, -0f, 1) })
        {
            Assert.Equal((isMet, isMet), (new Ray(from, way).Meets(box, out float distance), box.IsCrossed(from, from + way * 2, margin: 0)));
            // The box reaches from -1 to 1 and the ray starts at -2. The line of length 0.9
            // further down ends at -1.1, just short of the box.
            if (isMet) Assert.Equal(1, distance);
            Assert.False(new Ray(from, -way).Meets(box));
            Assert.False(box.IsCrossed(from, from + way * 0.9f, margin: 0));
        }
    }

    [Fact]
    public void What_follows_smoothly_arrives_and_does_not_overshoot()
    {
        float at = 0, velocity = 0, highest = 0;
        // 120 steps of 1/60 second make two seconds.
        for (int i = 0; i < 120; i++) highest = MathF.Max(highest, at = Numbers.Smooth(at, 10, ref velocity, 0.3f, 1 / 60f));
        Assert.True(highest <= 10 && at > 9.99f);
        // PingPong goes up to 2 and back again in 4, so 5 is 1 into the second round. Repeat gives
        // -3 + 4 = 1. Toward stops at 3, because the step of 7 is longer than the way.
        Assert.Equal((1, 1, 3), (Numbers.PingPong(5, 2), Numbers.Repeat(-3, 4), Numbers.Toward(5, 3, 7)));
    }

    [Fact]
    public void Luck_repeats_with_its_seed_and_keeps_within_its_ends()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            Chance.Seed(5);
            int[] first = [.. Enumerable.Range(0, 50).Select(_ => Chance.Range(2, 5))];
            Chance.Seed(5);
            Assert.Equal(first, Enumerable.Range(0, 50).Select(_ => Chance.Range(2, 5)));
            // The upper end is excluded, yet a range without width, as in the next line, gives its
            // one number.
            Assert.Equal([2, 3, 4], first.Distinct().Order());
            Assert.Equal(7, Chance.Range(7, 7));
            for (int i = 0; i < 100; i++) Assert.True(Chance.InBall.Length() <= 1.0001f && Chance.InDisc.Length() <= 1.0001f);
        });
    }
}
