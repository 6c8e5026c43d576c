namespace PexloGames;

/// <summary>Whoever carries it is see-through for as long, whether he stands in the way or not.</summary>
public sealed class DontUndither : Component
{
    const float share = 0.4f;

    protected override void OnCreated() => Dither.Set(Object, share);

    /// <summary>If he has a new one already, because the player has only changed his target, nothing ends.</summary>
    protected override void OnDestroyed()
    {
        if (Object.Get<DontUndither>() is null) Dither.Set(Object, 0);
    }
}
