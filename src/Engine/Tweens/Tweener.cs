using System.Numerics;

namespace Engine;

public enum TweenStyle { Once, Loop, PingPong }

/// <summary>
/// Changes a property of its object between two values, forwards or backwards, even while the game is paused. It runs while it is enabled,
/// and enables itself when it is played.
/// </summary>
public abstract class Tweener : Component
{
    public float duration = 1;
    public float delay;
    public Curve? curve;
    public TweenStyle style;

    bool isBackward, isUnderWay;
    float waited;

    /// <summary>The current progress, from 0 to 1.</summary>
    public float Factor { get; private set; }

    /// <summary>Called at the end in both directions.</summary>
    public Handlers Finished { get; } = new();

    public void PlayForward() => Play(backward: false);

    /// <summary>Plays backwards from the current progress.</summary>
    public void PlayReverse() => Play(backward: true);

    public void ResetToBeginning()
    {
        Factor = 0;
        isBackward = false;
        isUnderWay = false;
        Show();
    }

    /// <summary>Applies the values for a progress between from (0) and to (1). A curve may leave this range.</summary>
    protected abstract void Apply(float share);

    internal void Advance()
    {
        if (!isUnderWay)
        {
            isUnderWay = true;
            waited = 0;
        }
        if (waited < delay - Time.RealDelta / 2)
        {
            waited += Time.RealDelta;
            return;
        }

        float step = duration > 0 ? Time.RealDelta / duration : 1;
        Factor += isBackward ? -step : step;
        const float nearly = 1e-4f;
        bool isPastEnd = isBackward ? Factor <= nearly : Factor >= 1 - nearly;
        if (isPastEnd && style == TweenStyle.PingPong)
        {
            Factor = isBackward ? -Factor : 2 - Factor;
            isBackward = !isBackward;
        }
        else if (isPastEnd && style == TweenStyle.Loop) Factor -= MathF.Floor(Factor);
        Factor = Math.Clamp(Factor, 0, 1);
        if (isPastEnd && style == TweenStyle.Once) Factor = isBackward ? 0 : 1;
        Show();
        if (!isPastEnd || style != TweenStyle.Once) return;

        isUnderWay = false;
        Enabled = false;
        Finished.Run();
    }

    void Play(bool backward)
    {
        isBackward = backward;
        if (!Enabled) isUnderWay = false;
        Enabled = true;
        Show(); // also during a delay, or the end value would be visible for a moment
    }

    void Show() => Apply(curve?.At(Factor) ?? Factor);
}

public sealed class PositionTweener : Tweener
{
    public Vector3 from, to;
    protected override void Apply(float share) => Object.LocalPosition = from + (to - from) * share;
}

public sealed class ScaleTweener : Tweener
{
    public Vector3 from = Vector3.One, to = Vector3.One;
    protected override void Apply(float share) => Object.LocalScale = from + (to - from) * share;
}

public sealed class RotationTweener : Tweener
{
    /// <summary>In degrees.</summary>
    public Vector3 from, to;
    protected override void Apply(float share) => Object.LocalRotation = Turn.By(from + (to - from) * share);
}

/// <summary>Changes the opacity of a widget, or of the panel if there is no widget.</summary>
public sealed class AlphaTweener : Tweener
{
    public float from = 1, to = 1;

    protected override void Apply(float share)
    {
        float alpha = from + (to - from) * share;
        if (Object.Get<Widget>() is { } widget) widget.alpha = alpha;
        else if (Object.Get<Panel>() is { } panel) panel.alpha = alpha;
    }
}
