/*
 * Tweens the sprite on its object to the colour of the new state, replacing any tween still
 * running under Id.
 */
namespace PexloGames;

/// <summary>Gives the sprite beside it one colour when open and another when closed.</summary>
public sealed class ToggleEffectColor : GraphicEffectBase, IToggleEffect
{
    public Colour activeColor = Colour.White, inactiveColor = new(0.5f, 0.5f, 0.5f);

    /// <summary>Seconds.</summary>
    public float effectSpeed = 0.2f;
    public bool deactivateOnStart = true;

    /// <summary>
    /// Both effects take effectSpeed seconds and ignore isImmediate.
    /// </summary>
    public void OpenEffect(bool isImmediate) => Paint(activeColor);
    public void CloseEffect(bool isImmediate) => Paint(inactiveColor);

    protected override void OnStarted()
    {
        // A running tween means that a state was already chosen before the start, so the inactive
        // colour must not overwrite it.
        if (deactivateOnStart && !Tweens.IsRunning(Id) && Object.Get<Sprite>() is { } sprite) sprite.Colour = inactiveColor;
    }

    void Paint(Colour colour)
    {
        Tweens.Kill(Id);
        Object.Get<Sprite>()?.ColourTo(colour, effectSpeed).With(Ease.OutCirc).As(Id);
    }
}
