namespace PexloGames;

/// <summary>Whoever carries it is see-through for as long, whether he stands in the way or not.</summary>
public sealed class DontUndither : Component
{
    const float share = 0.4f;

    protected override void OnCreated() => Dither.Set(Object, share);

    protected override void OnDestroyed() => Dither.Set(Object, 0);
}
