namespace PexloGames;

/// <summary>Shows one of two pictures.</summary>
[Unfinished("it does not change yet")]
public sealed class IconEffectSpriteSwap : Component
{
    public string activeSprite = "", inactiveSprite = "";

    [ByName] public void SetActive(bool doEffect) { }
}
