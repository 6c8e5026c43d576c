namespace Engine;

/// <summary>Changes a value from its current state to a target.</summary>
sealed class ValueTween<T>(Func<T> get, Action<T> set, Func<T, T> to, Func<T, T, float, T> between) : Tween
{
    T from = default!, end = default!;

    protected override void Begin()
    {
        from = get();
        end = to(from);
    }

    protected override void Apply(float share) => set(between(from, end, share));

    protected override void Rewind() => set(from);
}
