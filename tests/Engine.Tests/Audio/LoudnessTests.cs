/*
 * Sends generated hums through Loudness block by block and compares the peaks. The mixes hold left
 * and right in turn, so sample numbers are doubled before they index the array.
 */
namespace PexloGames.Tests;

public class LoudnessTests
{
    const int rate = 48000;

    /// <summary>
    /// The first two rows expect a gain of 1.9, as in 0.1 * 1.9 = 0.19; the third would reach 5.7
    /// and stops at 0.87.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0.19f)] // quiet sounds are raised
    [InlineData(0.4f, 0.76f)]
    [InlineData(3, 0.87f)] // and loud ones stay below full scale
    public void Every_mix_is_raised_and_none_is_cut_off(float loud, float expected)
    {
        var mix = Hum(rate, _ => loud);
        Finish(mix, 735);
        Assert.Equal(expected, Peak(mix, rate / 2, rate), 0.02f);
        Assert.InRange(Peak(mix, 0, rate), 0, 0.8701f);
    }

    [Fact]
    public void A_bang_is_held_down_before_it_comes_and_the_rest_returns_soon()
    {
        var mix = Hum(rate, static i => i is > 10000 and < 10500 ? 4 : 0.2f);
        Finish(mix, 480);
        Assert.InRange(Peak(mix, 0, rate), 0.8f, 0.8701f);
        Assert.Equal(0.38f, Peak(mix, 5000, 9000), 0.01f);
        // Shortly after the bang the gain is still down, so the tone lies below its usual 0.38.
        Assert.InRange(Peak(mix, 11000, 11500), 0.02f, 0.2f);
        Assert.Equal(0.38f, Peak(mix, rate - 4000, rate), 0.01f);
    }

    /// <summary>A tone of 100 Hz on both sides.</summary>
    static float[] Hum(int count, Func<int, float> loudness) =>
        [.. Enumerable.Range(0, count * 2).Select(i => loudness(i / 2) * MathF.Sin(i / 2 * MathF.Tau * 100 / rate))];

    static void Finish(float[] mix, int samplesAtOnce)
    {
        // One instance takes all blocks, since its gain carries over; the last block may be
        // shorter.
        var loudness = new Loudness();
        for (int i = 0; i < mix.Length; i += samplesAtOnce * 2) loudness.Finish(mix.AsSpan(i, Math.Min(samplesAtOnce * 2, mix.Length - i)));
    }

    static float Peak(float[] mix, int from, int to) => mix[(from * 2)..(to * 2)].Max(MathF.Abs);
}
