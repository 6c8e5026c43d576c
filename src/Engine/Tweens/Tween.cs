namespace Engine;

public enum LoopStyle { Restart, BackAndForth }

/// <summary>
/// A change over time. It starts with the next update of the tweens and reads its starting value only then. If its target is destroyed, it
/// ends without calling anything.
/// </summary>
public abstract class Tween
{
    internal Ease ease = Tweens.UsualEase;
    internal Curve? curve;
    internal float delay, length;
    internal int loops = 1;
    internal LoopStyle loopStyle;
    internal Action? started, updated, completed, killed;

    double played;
    int loop;
    bool hasBegun, isAtEnd;

    /// <summary>A component's ID or a text. Several tweens may share it.</summary>
    public object? Id { get; internal set; }

    /// <summary>The object that it changes, if there is only one.</summary>
    public IMortal? Target { get; internal set; }

    /// <summary>True if it stands still with the game, even on a widget.</summary>
    public bool IsInGameTime { get; internal set; }

    /// <summary>A speed of 2 is twice as fast. It can be changed at any time.</summary>
    public float Speed { get; set; } = 1;

    public bool IsOver { get; private set; }

    /// <summary>The seconds at normal speed, including the delay and all loops.</summary>
    public float Duration => loops == Tweens.Endless ? float.PositiveInfinity : delay + length * loops;

    internal Sequence? Within { get; set; }
    internal virtual bool HasLostItsTarget => Target is { IsAlive: false };

    /// <summary>Where it can be seen.</summary>
    internal virtual SceneObject? Place => Target as SceneObject ?? (Target as IComponent)?.Object;

    /// <summary>Stops the tween. With complete, it jumps to its end and reports completion.</summary>
    public void Kill(bool complete = false)
    {
        if (IsOver) return;

        if (complete) MoveTo(delay + (double)length * (loops == Tweens.Endless ? loop + 1 : loops));
        if (IsOver) return;

        IsOver = true;
        Tell(killed);
    }

    internal void Advance(float seconds)
    {
        if (HasLostItsTarget) IsOver = true;
        else MoveTo(played + seconds * Speed);
    }

    /// <summary>Moves to a time that includes the delay.</summary>
    internal void MoveTo(double time)
    {
        const double nearly = 1e-5; // sums of sixtieths are not exact
        played = time;
        bool ends = loops != Tweens.Endless && time >= delay + length * loops - nearly;
        if (IsOver || ends && isAtEnd || time < delay - nearly && !hasBegun) return;

        isAtEnd = ends;
        if (!hasBegun)
        {
            hasBegun = true;
            Begin();
            Tell(started);
        }

        double running = Math.Max(0, time - delay);
        int to = ends ? loops - 1 : length > 0 ? (int)(running / length) : loop + 1;
        while (loop < to && !IsOver)
        {
            Apply(EndOf(loop));
            loop++;
            if (loopStyle == LoopStyle.Restart && !IsOver) Rewind();
        }
        if (IsOver) return;

        loop = to;
        float share = length > 0 ? (float)Math.Clamp(running / length - loop, 0, 1) : 0;
        Apply(ends ? EndOf(loop) : Eased(IsBackward(loop) ? 1 - share : share));
        if (!IsOver) Tell(updated);
        if (!ends || IsOver) return;

        IsOver = Within is null;
        Tell(completed);
    }

    /// <summary>Returns to the beginning, and keeps the starting value.</summary>
    internal void GoBack()
    {
        if (!hasBegun) return;

        played = 0;
        loop = 0;
        isAtEnd = false;
        Rewind();
    }

    /// <summary>Reads the starting value.</summary>
    protected abstract void Begin();

    /// <summary>Applies the value for a progress from 0 to 1. An ease may leave this range.</summary>
    protected abstract void Apply(float share);

    /// <summary>Returns to the start before the next loop.</summary>
    protected virtual void Rewind() { }

    protected void Tell(Action? handlers)
    {
        if (handlers is null) return;

        foreach (var handler in handlers.GetInvocationList())
        {
            if (handler.Target is IMortal { IsAlive: false }) continue;
            try
            {
                ((Action)handler)();
            }
            catch (Exception e)
            {
                Log.Error($"A tween's {handler.Method.Name}: {e}", handler.Target);
            }
        }
    }

    float EndOf(int finished) => IsBackward(finished) ? Eased(0) : Eased(1);
    bool IsBackward(int atLoop) => loopStyle == LoopStyle.BackAndForth && atLoop % 2 == 1;
    float Eased(float share) => curve?.At(share) ?? Easing.At(ease, share);
}

/// <summary>Options of a tween that can be chained.</summary>
public static partial class TweenWords
{
    public static T With<T>(this T tween, Ease ease) where T : Tween
    {
        tween.ease = ease;
        tween.curve = null;
        return tween;
    }

    /// <summary>Sets the ID by which the tween can be found and stopped: a component's ID or a text.</summary>
    public static T As<T>(this T tween, object id) where T : Tween
    {
        tween.Id = id;
        return tween;
    }

    /// <summary>For a widget that measures what happens in the world.</summary>
    public static T InGameTime<T>(this T tween) where T : Tween
    {
        tween.IsInGameTime = true;
        return tween;
    }

    public static T Loop<T>(this T tween, int count = Tweens.Endless, LoopStyle style = LoopStyle.Restart) where T : Tween
    {
        tween.loops = count;
        tween.loopStyle = style;
        return tween;
    }

    public static T AtSpeed<T>(this T tween, float speed) where T : Tween
    {
        tween.Speed = speed;
        return tween;
    }

    public static T OnStart<T>(this T tween, Action action) where T : Tween
    {
        tween.started += action;
        return tween;
    }

    public static T OnUpdate<T>(this T tween, Action action) where T : Tween
    {
        tween.updated += action;
        return tween;
    }

    public static T OnComplete<T>(this T tween, Action action) where T : Tween
    {
        tween.completed += action;
        return tween;
    }

    /// <summary>Called only if the tween is stopped before its end.</summary>
    public static T OnKill<T>(this T tween, Action action) where T : Tween
    {
        tween.killed += action;
        return tween;
    }
}
