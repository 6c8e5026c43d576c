namespace PexloGames;

/// <summary>Crops the picture beside it so that it fills its place without being stretched.</summary>
public sealed class CoveringPicture : Component
{
    public Picture picture = null!;

    protected override void OnEnabled()
    {
        HearWhileOn(picture.Resized, Cut);
        Cut();
    }

    void Cut()
    {
        var size = picture.Size;
        if (picture.texture is not { } texture || size.X <= 0 || size.Y <= 0) return;

        float tooWide = size.X / size.Y * texture.Height / texture.Width;
        var shown = tooWide < 1 ? new Vector2(tooWide, 1) : new Vector2(1, 1 / tooWide);
        picture.part = new Rect((1 - shown.X) / 2, (1 - shown.Y) / 2, shown.X, shown.Y);
    }
}
