namespace PexloGames;

/// <summary>Holds the background sprite of a row in a list.</summary>
public sealed class BackGroundHolder : Component
{
    public Sprite BG = null!;
}
