namespace Modeller.Creatures;

/// <summary>
/// How feet step. Lengths are shares of a leg; the ground share tells how much of the time a foot stands. One cycle moves
/// the creature by stride / ground share, so that standing feet do not slide.
/// </summary>
sealed record Gait(float Stride, float OnGround, float Lift, float Turning, float Heel, float HeelStrike, float[] Phases)
{
    /// <summary>Where a foot is in its step. Forward runs from .5 to -.5 on the ground; up is 0 to 1; the rest are degrees.</summary>
    public readonly record struct Step(float Forward, float Up, float Heel, float Toes);

    public static Gait Read(Line line) => new(
        line.Number("stride", .62f), line.Number("duty", .6f), line.Number("lift", .13f), line.Number("turn", 0), line.Number("heel", 26), line.Number("strike", 0),
        [.. line.Text("phase", "0,.5,.72,.22").Split(',').Select(Line.Number)]);

    public Step At(float phase, int limb)
    {
        phase += Phases[limb];
        phase -= MathF.Floor(phase);
        return phase < OnGround ? Standing(phase / OnGround) : Swinging((phase - OnGround) / (1 - OnGround));
    }

    /// <summary>When a foot comes down, as a share of the cycle.</summary>
    public float Touches(int limb) => (2 - Phases[limb]) % 1;

    Step Standing(float t)
    {
        float rising = Math.Clamp((t - .55f) / .45f, 0, 1);
        return new(.5f - t, 0, rising * rising * Heel - HeelStrike * Curves.Step(.2f, 0, t), 0);
    }

    Step Swinging(float t)
    {
        // The foot leaves and lands with the speed of the ground, but never rushes.
        float speed = -MathF.Min(1, (1 - OnGround) / OnGround), t2 = t * t, t3 = t2 * t;
        float forward = (2 * t3 - 3 * t2 + 1) * -.5f + (t3 - 2 * t2 + t) * speed + (3 * t2 - 2 * t3) * .5f + (t3 - t2) * speed;
        float up = MathF.Sin(MathF.PI * MathF.Pow(t, .85f));
        float toes = MathF.Sin(MathF.PI * MathF.Min(1, t * 1.35f)) * 38 - (t > .74f ? MathF.Sin((t - .74f) / .26f * MathF.PI) * 12 : 0);
        return new(forward, up, Heel * (1 - t) + up * Heel - HeelStrike * Curves.Step(.6f, 1, t), toes);
    }
}
