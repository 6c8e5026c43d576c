/*
 * Tweens the alpha of the sprite on its object, with each fade replacing the one before it under
 * Id, so that a press and a release do not pull against each other.
 */
namespace PexloGames;

/// <summary>Fades in the sprite beside it while the button is pressed.</summary>
public sealed class ButtonEffectAlpha : GraphicEffectBase, IButtonEffect
{
    const float seconds = 0.2f;

    public float releaseAlpha = 0.5f, pressAlpha = 1;
    public bool releaseOnStart = true;

    /// <summary>
    /// The fade takes 0.2 seconds whatever isImmediate says.
    /// </summary>
    public void PressEffect(bool isImmediate) => Fade(pressAlpha);
    public void ReleaseEffect(bool isImmediate) => Fade(releaseAlpha);
    public void ClickEffect(bool isImmediate) { }

    protected override void OnStarted()
    {
        if (releaseOnStart) ReleaseEffect(false);
    }

    void Fade(float alpha)
    {
        Tweens.Kill(Id);
        Object.Get<Sprite>()?.FadeTo(alpha, seconds).With(Ease.OutExpo).As(Id);
    }
}
