namespace PexloGames;

/// <summary>Gives scenery the body of an animal that stands there, so that the player goes round it.</summary>
public sealed class StandingBody : Component
{
    static readonly PerGame<List<StandingBody>> all = new(() => []);

    /// <summary>From snout to the root of the tail, and from the middle to the flank. Without them it keeps nobody out.</summary>
    public float length, thick;

    internal static IReadOnlyList<StandingBody> All => all.Value;

    internal Footprint Footprint => new(Object.Position, (Object.Forward with { Y = 0 }).Normalised() * MathF.Max(0, length / 2 - thick), thick, length / 2);

    protected override void OnEnabled()
    {
        if (thick > 0) all.Value.Add(this);
    }

    protected override void OnDisabled() => all.Value.Remove(this);
}
