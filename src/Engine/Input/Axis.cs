namespace Engine;

/// <summary>Converts two opposite directions of keys to a number from -1 to 1. It changes gradually, so that walking starts softly.</summary>
sealed class Axis(Key minus, Key minusToo, Key plus, Key plusToo)
{
    const float fullInSeconds = 1 / 3f;

    public float Smooth { get; private set; }

    public int Raw(HashSet<Key> held) => (held.Contains(plus) || held.Contains(plusToo) ? 1 : 0) - (held.Contains(minus) || held.Contains(minusToo) ? 1 : 0);

    public void BeginFrame(HashSet<Key> held)
    {
        int target = Raw(held);
        if (target != 0 && Smooth * target < 0) Smooth = 0; // a change of direction starts at 0
        float step = Time.RealDelta / fullInSeconds;
        Smooth = Smooth < target ? MathF.Min(Smooth + step, target) : MathF.Max(Smooth - step, target);
    }
}
