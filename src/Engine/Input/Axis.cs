namespace Engine;

/// <summary>Two opposite directions of keys as a number from -1 to 1 that takes a moment to get there, so that walking starts softly.</summary>
sealed class Axis(Key minus, Key minusToo, Key plus, Key plusToo)
{
    const float fullInSeconds = 1 / 3f;

    public float Smooth { get; private set; }

    public int Raw(HashSet<Key> held) => (held.Contains(plus) || held.Contains(plusToo) ? 1 : 0) - (held.Contains(minus) || held.Contains(minusToo) ? 1 : 0);

    public void BeginFrame(HashSet<Key> held)
    {
        int target = Raw(held);
        if (target != 0 && Smooth * target < 0) Smooth = 0; // turning round begins from a standstill
        float step = Time.RealDelta / fullInSeconds;
        Smooth = Smooth < target ? MathF.Min(Smooth + step, target) : MathF.Max(Smooth - step, target);
    }
}
