/*
 * Picks one of two sprite names and gives it to both the sprite and the button on its object,
 * where they exist.
 */
namespace PexloGames;

/// <summary>Shows one of two sprites.</summary>
public sealed class IconEffectSpriteSwap : Component
{
    public string activeSprite = "", inactiveSprite = "";

    [ByName]
    public void SetActive(bool doEffect)
    {
        string name = doEffect ? activeSprite : inactiveSprite;
        Object.Get<Sprite>()?.sprite = name;
        Object.Get<Button>()?.SetSprites(name);
    }
}
