/*
 * Tweens the sprite to activeColor or inactiveColor on open and close events, with one tween at a
 * time under the component's Id. The start can set the inactive colour directly.
 */
namespace PexloGames;

/// <summary>Colours the sprite beside it: one colour while open, another while closed.</summary>
public sealed class ToggleEffectColor : GraphicEffectBase, IToggleEffect
{
    public Colour activeColor = Colour.White, inactiveColor = new(0.5f, 0.5f, 0.5f);

    /// <summary>In seconds.</summary>
    public float effectSpeed = 0.2f;
    public bool deactivateOnStart = true;

    public void OpenEffect(bool isImmediate) => Paint(activeColor);
    public void CloseEffect(bool isImmediate) => Paint(inactiveColor);

    protected override void OnStarted()
    {
        // An event may arrive before the start; its running tween then keeps control of the
        // colour.
        if (deactivateOnStart && !Tweens.IsRunning(Id) && Object.Get<Sprite>() is { } sprite) sprite.Colour = inactiveColor;
    }

    void Paint(Colour colour)
    {
        Tweens.Kill(Id);
        Object.Get<Sprite>()?.ColourTo(colour, effectSpeed).With(Ease.OutCirc).As(Id);
    }
}
