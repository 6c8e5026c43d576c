namespace PexloGames;

/// <summary>Knows which sprite lies behind a row of a list.</summary>
public sealed class BackGroundHolder : Component
{
    public Sprite BG = null!;
}
