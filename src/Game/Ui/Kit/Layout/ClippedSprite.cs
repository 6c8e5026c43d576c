namespace PexloGames;

/// <summary>Clips a sprite to the panels and the circle around it, with a material of its own.</summary>
public sealed class ClippedSprite : Component
{
    Sprite? r;
    CircleClipper? clipCircle;

    protected override void OnStarted()
    {
        (r, clipCircle) = (Object.Get<Sprite>(), Object.GetAbove<CircleClipper>());
        if (r.Alive() is not { } sprite) return;

        sprite.material ??= new Material("Widget");
        Hear(sprite.Drawing, Clip);
    }

    void Clip(Material material)
    {
        material.Set("_Clip", 1);
        ClipArea.Around(Object, clipCircle).WriteTo(material.Properties);
    }
}
