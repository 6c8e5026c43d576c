namespace PexloGames;

/// <summary>Fades in somebody who comes where the player may be looking.</summary>
public sealed class Arrival : Component
{
    const float secondsToCome = 1.5f;

    float left = 1;

    protected override void OnCreated() => Dither.Set(Object, left);

    protected override void Tick()
    {
        left = MathF.Max(0, left - Time.Delta / secondsToCome);
        Dither.Set(Object, left);
        if (left == 0) Objects.Destroy(this);
    }
}
