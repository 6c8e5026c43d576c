namespace PexloGames;

/// <summary>Resets a sprite's colour whenever something else has changed it.</summary>
public sealed class TintColor : Component
{
    public Colour tintColor = new(1, 0, 0);
    public Sprite? uiSprite;

    protected override void Tick()
    {
        if (uiSprite.Alive() is { } sprite && sprite.Colour != tintColor) sprite.Colour = tintColor;
    }
}
