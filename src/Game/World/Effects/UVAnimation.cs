namespace PexloGames;

/// <summary>Scrolls the picture of a widget (its texture coordinates).</summary>
public sealed class UVAnimation : Component
{
    /// <summary>Widths and heights of the picture a second.</summary>
    public Vector2 animRate = new(0.5f, 0);

    Picture? tex;

    protected override void Tick()
    {
        tex = tex.Alive() ?? Object.Get<Picture>();
        if (tex.Alive() is { } picture) picture.part = picture.part with { X = picture.part.X + animRate.X * Time.Delta, Y = picture.part.Y + animRate.Y * Time.Delta };
    }
}
