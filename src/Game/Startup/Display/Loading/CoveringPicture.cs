namespace PexloGames;

/// <summary>Crops the picture beside it so that it fills its place without being stretched.</summary>
public sealed class CoveringPicture : Component
{
    /// <summary>The height for which <see cref="inFront"/> is drawn.</summary>
    const float usualHeight = 720;

    public Picture picture = null!;

    /// <summary>What stands in the picture grows with it, and keeps its place there.</summary>
    public SceneObject? inFront;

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
        inFront.Alive()?.LocalScale = new Vector3(size.Y / shown.Y / usualHeight);
    }
}
