using System.Numerics;

namespace Engine;

/// <summary>Turns where fingers are into touches that begin, move and end.</summary>
sealed class Fingers
{
    readonly SortedDictionary<int, Vector2> down = [];
    readonly List<Touch> touches = [];

    public IReadOnlyList<Touch> Touches => touches;

    public void Put(int finger, Vector2 at) => down[finger] = at;
    public void Lift(int finger) => down.Remove(finger);

    public void BeginFrame()
    {
        for (int i = touches.Count - 1; i >= 0; i--)
        {
            var last = touches[i];
            if (last.Phase == TouchPhase.Ended) touches.RemoveAt(i);
            else if (!down.TryGetValue(last.Finger, out var now)) touches[i] = last with { Moved = default, Phase = TouchPhase.Ended };
            else touches[i] = new Touch(last.Finger, now, now - last.Position, now == last.Position ? TouchPhase.Stationary : TouchPhase.Moved);
        }
        foreach (var (finger, at) in down)
            if (!IsKnown(finger)) touches.Add(new Touch(finger, at, default, TouchPhase.Began));
    }

    bool IsKnown(int finger)
    {
        foreach (var touch in touches)
            if (touch.Finger == finger && touch.Phase != TouchPhase.Ended) return true;
        return false;
    }
}
