/*
 * Tweens the colour of the sprite on its object, with each change replacing the one before it
 * under Id, so that a quick press and release do not compete for the colour.
 */
namespace PexloGames;

/// <summary>Changes the colour of the sprite beside it while the button is pressed.</summary>
public sealed class ButtonEffectColor : Component, IButtonEffect
{
    const float seconds = 0.2f;

    public Colour releaseColor = Colour.White, pressColor = new(0.5f, 0.5f, 0.5f);
    public bool releaseOnStart = true;

    public void PressEffect(bool isImmediate) => Paint(pressColor);
    public void ReleaseEffect(bool isImmediate) => Paint(releaseColor);
    public void ClickEffect(bool isImmediate) { }

    protected override void OnStarted()
    {
        // This also takes 0.2 seconds: the sprite moves to releaseColor and does not jump to it.
        if (releaseOnStart) ReleaseEffect(false);
    }

    void Paint(Colour colour)
    {
        Tweens.Kill(Id);
        Object.Get<Sprite>()?.ColourTo(colour, seconds).With(Ease.OutExpo).As(Id);
    }
}
