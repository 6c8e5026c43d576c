/*
 * Keeps two lists: where the fingers are now, and the touches that the game sees. Put and Lift
 * change only the first, at any time between frames; BeginFrame derives the second from it once
 * per frame. A touch begins, then moves or rests, and stays for one frame as Ended. A finger that
 * comes and goes between two frames leaves no touch.
 */
using System.Numerics;

namespace Engine;

/// <summary>Turns positions of fingers into touches that begin, move and end.</summary>
sealed class Fingers
{
    readonly List<(int Finger, Vector2 At)> down = [];
    readonly List<Touch> touches = [];

    public IReadOnlyList<Touch> Touches => touches;

    public void Put(int finger, Vector2 at)
    {
        int known = Find(finger);
        if (known < 0) down.Add((finger, at));
        else down[known] = (finger, at);
    }

    public void Lift(int finger)
    {
        if (Find(finger) is >= 0 and var known) down.RemoveAt(known);
    }

    public void BeginFrame()
    {
        // Backwards, because RemoveAt shifts the later items.
        for (int i = touches.Count - 1; i >= 0; i--)
        {
            var last = touches[i];
            if (last.Phase == TouchPhase.Ended) touches.RemoveAt(i);
            else if (Find(last.Finger) is >= 0 and var known) touches[i] = Follow(last, down[known].At);
            else touches[i] = last with { Moved = default, Phase = TouchPhase.Ended };
        }
        // Runs after the update above, so that a new touch stays Began for its whole first frame.
        foreach (var (finger, at) in down)
            if (!IsKnown(finger)) touches.Add(new Touch(finger, at, default, TouchPhase.Began));
    }

    static Touch Follow(Touch last, Vector2 now) =>
        new(last.Finger, now, now - last.Position, now == last.Position ? TouchPhase.Stationary : TouchPhase.Moved);

    int Find(int finger)
    {
        for (int i = 0; i < down.Count; i++)
            if (down[i].Finger == finger) return i;
        return -1;
    }

    bool IsKnown(int finger)
    {
        foreach (var touch in touches)
            if (touch.Finger == finger && touch.Phase != TouchPhase.Ended) return true;
        return false;
    }
}
