namespace PexloGames;

/// <summary>Fades in a new member of a herd that appears where the player may see it.</summary>
public sealed class HerdHaze : Component
{
    const float secondsToClear = 1.5f;

    float haze = 1;

    protected override void OnCreated() => Dither.Set(Object, haze);

    protected override void Tick()
    {
        haze -= Time.Delta / secondsToClear;
        if (haze > 0 && !Object.Get<Dino>()!.IsCaptured) Dither.Set(Object, haze);
        else
        {
            Dither.Set(Object, 0);
            Objects.Destroy(this);
        }
    }
}
