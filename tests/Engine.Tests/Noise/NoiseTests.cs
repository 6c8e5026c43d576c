/*
 * Checks the noise functions against values that can be worked out by hand: smoothness along a
 * line, values at lattice points, sums of octaves, distances to cell points and the stored octaves
 * of FractalNoise. The table of named functions feeds one theory, which gets the names and looks
 * the functions up again. Cells holds all settings but kind and distance fixed, so that its
 * results can be compared with one another.
 */
namespace PexloGames.Tests;

public class NoiseTests
{
    const float close = 1e-5f;

    /// <summary>
    /// Each entry is brought to a range of about -1 to 1, so that one set of limits fits them all.
    /// Noise.At gives 0 to 1 and is stretched; three octaves weigh 1 + 0.5 + 0.25 = 1.75 and are
    /// divided by that.
    /// </summary>
    static readonly Dictionary<string, Func<float, float, float>> smooth = new()
    {
        ["value"] = (x, y) => Noise.GetValue(x, y, 1, 5),
        ["value in space"] = (x, y) => Noise.GetValue(x, y, x - y, 1, 5),
        ["cubic"] = (x, y) => Noise.GetCubic(x, y, 1),
        ["cubic in space"] = (x, y) => Noise.GetCubic(x, y, x - y, 1, 5),
        ["gradient"] = (x, y) => Noise.At(x, y) * 2 - 1,
        ["gradient in space"] = (x, y) => Noise.Perlin3D(x, y, x - y, 1, 1, 1, 2, 0.5f, 5, FractalType.FBM, NoiseQuality.High),
        ["simplex"] = (x, y) => Noise.GetSimplex(x, y, 1, 5),
        ["simplex in space"] = (x, y) => Noise.GetSimplex(x, y, x - y, 1, 5),
        ["simplex in four dimensions"] = (x, y) => Noise.GetSimplex(x, y, x - y, 0.7f * x + 3, 1, 5),
        ["three octaves"] = (x, y) => Noise.GetValueFractal(x, y, 0.5f, FractalType.FBM) / 1.75f,
    };

    public static TheoryData<string> Smooth => [.. smooth.Keys];

    static float Cells(float x, float y, VoronoiType type, VoronoiDistance distance = VoronoiDistance.Euclidean) =>
        Noise.Voronoi2D(x, y, 1, 1, 1, 0.5f, 2, 9, FractalType.FBM, type, distance);

    [Theory]
    [MemberData(nameof(Smooth))]
    public void It_goes_up_and_down_without_a_jump_on_both_sides_of_zero(string kind)
    {
        // x runs from -16 to just under 16 and y from about -10 to 10.7, so the line crosses zero
        // on both axes, where rounding toward zero instead of down would show as a jump.
        float[] line = [.. Enumerable.Range(-8000, 16000).Select(i => smooth[kind](i * 0.002f, i * 0.0013f + 0.3f))];
        // The lowest and highest values must also be well away from 0, or a function that is
        // constant would pass.
        Assert.InRange(line.Min(), -1.1f, -0.15f);
        Assert.InRange(line.Max(), 0.15f, 1.1f);
        Assert.InRange(line.Zip(line.Skip(1), (a, b) => MathF.Abs(a - b)).Max(), 0, 0.04f);
    }

    [Theory]
    [InlineData(3, 7)]
    [InlineData(-2, 40)]
    public void At_the_points_of_the_lattice_only_their_own_luck_counts(int x, int y)
    {
        // The hash worked out by hand. The product may overflow a long, but the cast keeps only
        // the low 32 bits, which come out the same as with int arithmetic; dividing by 2^31 gives
        // -1 to 1.
        long mixed = 11 ^ x * 1619 ^ y * 31337;
        float own = (int)(mixed * mixed * mixed * 60493) / 2147483648f;
        Assert.Equal(own, Noise.GetWhiteNoiseInt(x, y, 11));
        // Halved coordinates at frequency 2 land on the same lattice point again.
        Assert.Equal(own, Noise.GetValue(x / 2f, y / 2f, 2, 11), close);
        // Cubic noise is scaled down by 1.5 for each dimension: 2.25 in the plane and 3.375 in
        // space.
        Assert.Equal(Noise.GetWhiteNoiseInt(x, y, 0) / 2.25f, Noise.GetCubic(x, y, 1), close);
        Assert.Equal(Noise.GetWhiteNoiseInt(x, y, 4, 11) / 3.375f, Noise.GetCubic(x, y, 4, 1, 11), close);
        // Gradient noise is nothing at whole coordinates, and doubling them for the second octave
        // keeps them whole. What remains is the middle value of each octave: 0.5 + 0.25 here, and
        // 1 + 0.5 with either sign for RigidMulti.
        Assert.Equal(0.75f, Noise.Perlin2D(x, y, 1, 1, 2, 2, 0.5f, 11, FractalType.FBM, NoiseQuality.Low), close);
        Assert.Equal(1.5f, Noise.Perlin2D(x, y, 1, 1, 2, 2, 0.5f, 11, FractalType.RigidMulti, NoiseQuality.Low), close);
        Assert.Equal(-1.5f, Noise.Perlin3D(x, y, 4, 1, 1, 2, 2, 0.5f, 11, FractalType.RigidMulti, NoiseQuality.Low), close);

        float pushedX = x, pushedY = y, pushedZ = 4;
        Noise.GradientPerturb(ref pushedX, ref pushedY, ref pushedZ, 1, 11);
        Assert.Equal(1, Vector3.Distance(new(x, y, 4), new(pushedX, pushedY, pushedZ)), 1e-4f);
    }

    [Theory]
    [InlineData(FractalType.FBM, 0)]
    [InlineData(FractalType.Billow, -1.75f)]
    [InlineData(FractalType.RigidMulti, 0.25f)]
    [InlineData(FractalType.Modulate, 0)]
    public void Octaves_of_nothing_show_how_they_are_added(FractalType type, float sum)
    {
        // Simplex noise is 0 at the origin, so only the way of adding shows. Billow makes -1 of
        // each octave: -(1 + 0.5 + 0.25) = -1.75. RigidMulti takes the later ones from the first:
        // 1 - 0.5 - 0.25 = 0.25.
        Assert.Equal(sum, Noise.GetSimplexFractal(0, 0, 1, type), close);
        Assert.Equal(sum, Noise.GetSimplexFractal(0, 0, 0, 1, type), close);
    }

    [Fact]
    public void Octaves_of_pushes_go_on_from_one_another()
    {
        float x = 1.3f, y = -4.6f, byHandX = x, byHandY = y;
        Noise.GradientPerturbFractal(ref x, ref y, 0.4f, 3, 2, 2, 1);
        Noise.GradientPerturb(ref byHandX, ref byHandY, 0.4f, 3);
        // The second push starts where the first one ended, with 0.4 doubled and the next seed.
        // The same steps in the same order allow an exact comparison.
        Noise.GradientPerturb(ref byHandX, ref byHandY, 0.8f, 4);
        Assert.Equal((byHandX, byHandY), (x, y));
        Assert.Equal(1 / 1.75f, Noise.CalculateFractalBounding(0.5f, 3, 0.5f), close);
    }

    [Fact]
    public void Cells_compare_the_points_that_were_chosen()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            for (float x = -3; x < 3; x += 0.37f)
            {
                float nearest = Cells(x, 1.2f, VoronoiType.Distance), second = Cells(x, 1.2f, VoronoiType.Distance2);
                Assert.InRange(nearest, 0, second);
                Assert.Equal(second - nearest, Cells(x, 1.2f, VoronoiType.Distance2Sub), close);
                Assert.Equal(nearest / second, Cells(x, 1.2f, VoronoiType.Distance2Div), close);
                // Euclidean distances come back squared, hence the root. A sum of |dx| and |dy| is
                // never shorter than the straight line.
                Assert.True(Cells(x, 1.2f, VoronoiType.Distance, VoronoiDistance.Manhattan) >= MathF.Sqrt(nearest) - close);
                Assert.InRange(Cells(x, 1.2f, VoronoiType.CellValue), 0, 1);
            }

            float usual = Cells(0.3f, 0.1f, VoronoiType.Distance2);
            // The pair is out of order and out of range, and must still end up as a farther point
            // and the nearest one. It is a setting of Noise itself, so the loop above, which needs
            // the usual pair, has to come first.
            Noise.SetCellularDistance2Indicies(5, -1);
            float fourth = Cells(0.3f, 0.1f, VoronoiType.Distance2), beyondNearest = Cells(0.3f, 0.1f, VoronoiType.Distance2Sub);
            Assert.InRange(fourth, usual + close, 9);
            Assert.Equal(fourth - Cells(0.3f, 0.1f, VoronoiType.Distance), beyondNearest, close);
        });
    }

    [Fact]
    public void Octaves_that_were_worked_out_stay_until_they_are_worked_out_again()
    {
        var noise = new FractalNoise { wavelength = 7 };
        noise.Recalculate();
        float before = noise.Sample(3, 11);
        Assert.Equal(1 / 1.75f, noise.FractalBounds, close);

        noise.gain = 0.9f;
        // The new gain must not show before Recalculate, since SampleCached uses the octaves
        // worked out earlier.
        Assert.Equal(before, noise.SampleCached(3, 11));
        noise.Recalculate();
        Assert.NotEqual(before, noise.SampleCached(3, 11));
        Assert.Equal(noise.Sample(3, 11), noise.SampleCached(3, 11));
    }
}
