/*
 * Keeps a timeline of tweens and calls, each with a start in seconds and a number from a shared
 * counter that orders entries at the same time. The sequence is itself a tween: Begin sorts both
 * lists once, so add everything before it starts, and Apply turns the share into seconds and moves
 * the parts there, halting at each call. Insert claims a tween through Within, and Tweens.Advance
 * then leaves it to the sequence.
 */
namespace Engine;

/// <summary>Plays tweens and calls in an order. An empty sequence starts and completes too.</summary>
public sealed class Sequence : Tween
{
    readonly record struct Part(float At, int Order, Tween Tween);
    readonly record struct Call(float At, int Order, Action Action);

    readonly List<Part> parts = [];
    readonly List<Call> calls = [];
    float lastAt;
    int order, nextCall;

    /// <summary>
    /// The share must run evenly with time, or the parts would play at changing speed.
    /// </summary>
    internal Sequence() => ease = Ease.Linear;

    /// <summary>Adds a tween at the end.</summary>
    public Sequence Append(Tween tween) => Insert(length, tween);

    /// <summary>Adds a tween that starts together with the last one.</summary>
    public Sequence Join(Tween tween) => Insert(lastAt, tween);

    public Sequence Insert(float at, Tween tween)
    {
        if (tween.loops == Tweens.Endless) tween.loops = 1;
        tween.Within = this;
        parts.Add(new(at, order++, tween));
        lastAt = at;
        // At 1, with a duration of 2 and a speed of 2, the part ends at 2. Delay, loops and speed
        // count as they are now, so set them before adding.
        length = MathF.Max(length, at + tween.Duration / tween.Speed);
        return this;
    }

    public Sequence Wait(float seconds)
    {
        // A following Join starts with the wait, a following Append after it.
        lastAt = length;
        length += seconds;
        return this;
    }

    public Sequence Do(Action action) => DoAt(length, action);

    public Sequence DoAt(float at, Action action)
    {
        calls.Add(new(at, order++, action));
        length = MathF.Max(length, at);
        return this;
    }

    /// <summary>True when the targets of all its tweens are destroyed.</summary>
    internal override bool HasLostItsTarget
    {
        get
        {
            if (base.HasLostItsTarget) return true;

            bool someAre = false;
            foreach (var part in parts)
            {
                // A plain tween without a target neither keeps the sequence alive nor counts as
                // lost.
                if (!part.Tween.HasLostItsTarget && (part.Tween.Target is not null || part.Tween is Sequence)) return false;
                someAre |= part.Tween.HasLostItsTarget;
            }
            return someAre;
        }
    }

    internal override SceneObject? Place
    {
        get
        {
            if (base.Place.Alive() is { } own) return own;

            foreach (var part in parts)
                if (part.Tween.Place.Alive() is { } place) return place;
            return null;
        }
    }

    protected override void Begin()
    {
        parts.Sort(static (a, b) => a.At == b.At ? a.Order - b.Order : a.At.CompareTo(b.At));
        calls.Sort(static (a, b) => a.At == b.At ? a.Order - b.Order : a.At.CompareTo(b.At));
    }

    /// <summary>Stops at every call on the way, so that each of them finds the values of its time.</summary>
    protected override void Apply(float share)
    {
        float to = Math.Clamp(share, 0, 1) * length;
        while (!IsOver && nextCall < calls.Count && calls[nextCall].At <= to)
        {
            // The index moves on before the action runs, so an action that advances this sequence
            // is not called twice.
            var call = calls[nextCall++];
            MoveParts(call.At, call.Order);
            if (!IsOver) Tell(call.Action);
        }
        // On the way back, as in BackAndForth, the calls run again in reverse order.
        while (!IsOver && nextCall > 0 && calls[nextCall - 1].At > to)
        {
            var call = calls[--nextCall];
            MoveParts(call.At, call.Order);
            if (!IsOver) Tell(call.Action);
        }
        MoveParts(to, int.MaxValue);
    }

    protected override void Rewind()
    {
        nextCall = 0;
        // Last to first, so that of several tweens on one value the earliest writes its starting
        // value last.
        for (int i = parts.Count - 1; i >= 0; i--)
            if (!parts[i].Tween.HasLostItsTarget) parts[i].Tween.GoBack();
    }

    void MoveParts(float to, int before)
    {
        for (int i = 0; i < parts.Count && !IsOver; i++)
        {
            var (at, place, tween) = parts[i];
            // A part at the very time of a call but added after it is held back, so the call sees
            // the state before it.
            if (at == to && place > before || tween.HasLostItsTarget) continue;
            if (at <= to) tween.MoveTo((to - at) * tween.Speed);
            else tween.GoBack();
        }
    }
}
