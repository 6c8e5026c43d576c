namespace PexloGames;

/// <summary>Shows one of two pictures.</summary>
public sealed class IconEffectSpriteSwap : Component
{
    public string activeSprite = "", inactiveSprite = "";

    [ByName]
    public void SetActive(bool doEffect)
    {
        string name = doEffect ? activeSprite : inactiveSprite;
        if (Object.Get<Sprite>() is { } sprite) sprite.sprite = name;
        Object.Get<Button>()?.SetSprites(name);
    }
}
