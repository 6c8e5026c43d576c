/*
 * Swaps the sprite's name, and the sprites of a Button on the same object as well, so that the two
 * agree.
 */
namespace PexloGames;

/// <summary>Shows one sprite when open and another when closed.</summary>
public sealed class ToggleEffectSwapSprite : GraphicEffectBase, IToggleEffect
{
    public string activeSprite = "", inactiveSprite = "";
    public bool deactivateOnStart = true;

    bool wasSet;

    public void OpenEffect(bool isImmediate) => Show(activeSprite);
    public void CloseEffect(bool isImmediate) => Show(inactiveSprite);

    protected override void OnStarted()
    {
        // An effect that came before the start has already chosen a sprite, which this must not
        // replace.
        if (deactivateOnStart && !wasSet && Object.Get<Sprite>() is { } sprite) sprite.sprite = inactiveSprite;
    }

    void Show(string name)
    {
        wasSet = true;
        Tweens.Kill(Id);
        // The swap waits in a sequence under Id, so a later call can cancel one that has not run
        // yet.
        Tweens.Sequence().Do(() =>
        {
            Object.Get<Sprite>()?.sprite = name;
            Object.Get<Button>()?.SetSprites(name);
        }).As(Id);
    }
}
