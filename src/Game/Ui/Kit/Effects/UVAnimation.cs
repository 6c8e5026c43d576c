namespace PexloGames;

/// <summary>Scrolls the texture of a widget.</summary>
public sealed class UVAnimation : Component
{
    /// <summary>The speed in widths and heights of the texture per second.</summary>
    public Vector2 animRate = new(0.5f, 0);

    Picture? tex;

    protected override void Tick()
    {
        tex = tex.Alive() ?? Object.Get<Picture>();
        if (tex.Alive() is { } picture)
            picture.part = picture.part with { X = picture.part.X + animRate.X * Time.Delta, Y = picture.part.Y + animRate.Y * Time.Delta };
    }
}
