/*
 * Turns a share of the time into a share of the change. Easing.At picks a shape, a curve from 0 to
 * 1 that accelerates, and a way to use it: In takes it as it is, Out turns it round so that it
 * decelerates, and InOut joins both at half size. Linear and unlisted values return the time
 * unchanged.
 */
namespace Engine;

/// <summary>How a change accelerates and decelerates.</summary>
public enum Ease
{
    Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
    InOutCirc, InBack, OutBack, InOutBack
}

public static class Easing
{
    const float overshoot = 1.70158f;

    /// <summary>The share of the change after a share of the time. It leaves the range from 0 to 1 for Back.</summary>
    public static float At(Ease ease, float t) => ease switch
    {
        Ease.InSine => In(Sine, t),
        Ease.OutSine => Out(Sine, t),
        Ease.InOutSine => InOut(Sine, t),
        Ease.InQuad => In(Quad, t),
        Ease.OutQuad => Out(Quad, t),
        Ease.InOutQuad => InOut(Quad, t),
        Ease.InQuint => In(Quint, t),
        Ease.OutQuint => Out(Quint, t),
        Ease.InOutQuint => InOut(Quint, t),
        Ease.InExpo => In(Expo, t),
        Ease.OutExpo => Out(Expo, t),
        Ease.InOutExpo => InOut(Expo, t),
        Ease.InCirc => In(Circ, t),
        Ease.OutCirc => Out(Circ, t),
        Ease.InOutCirc => InOut(Circ, t),
        Ease.InBack => In(Back, t),
        Ease.OutBack => Out(Back, t),
        Ease.InOutBack => InOut(WideBack, t),
        _ => t,
    };

    static float In(Func<float, float> shape, float t) => shape(t);
    static float Out(Func<float, float> shape, float t) => 1 - shape(1 - t);
    /// <summary>
    /// With Quad, 0.25 gives 0.25 / 2 = 0.125, and 0.75 gives 1 - 0.25 / 2 = 0.875.
    /// </summary>
    static float InOut(Func<float, float> shape, float t) => t < 0.5f ? shape(2 * t) / 2 : 1 - shape(2 - 2 * t) / 2;

    static float Sine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);
    static float Quad(float t) => t * t;
    static float Quint(float t) => t * t * t * t * t;
    /// <summary>
    /// The power is still about 0.001 at 0, so the start is set to exactly 0.
    /// </summary>
    static float Expo(float t) => t <= 0 ? 0 : t >= 1 ? 1 : MathF.Pow(2, 10 * (t - 1));
    static float Circ(float t) => 1 - MathF.Sqrt(MathF.Max(0, 1 - t * t));
    static float Back(float t) => t * t * ((overshoot + 1) * t - overshoot);
    /// <summary>
    /// InOut halves the shape, so the larger factor keeps the dip at about 0.1, as in Back.
    /// </summary>
    static float WideBack(float t) => t * t * ((overshoot * 1.525f + 1) * t - overshoot * 1.525f);
}
