/*
 * Turns press, release, open and close events into fades of the widget's alpha, each with its own
 * target, time and ease. They share the component's Id, so the latest event decides where the
 * alpha ends. A click itself does nothing here.
 */
namespace PexloGames;

/// <summary>Makes the widget beside it opaque when open and faint when closed.</summary>
public sealed class ToggleEffectAlpha : GraphicEffectBase, IButtonEffect, IToggleEffect
{
    public float pressedAlpha = 0.666f, onAlpha = 0.6f, offAlpha = 0.1f;
    public float animTimeOpen = 0.15f, animTimeClose = 0.15f, animTimePress = 0.15f;

    public void PressEffect(bool isImmediate) => Fade(pressedAlpha, animTimePress, Ease.OutExpo);
    public void ReleaseEffect(bool isImmediate) => Fade(offAlpha, animTimePress, Ease.InQuint);
    public void ClickEffect(bool isImmediate) { }
    public void OpenEffect(bool isImmediate) => Fade(onAlpha, animTimeOpen, Ease.InQuint);
    public void CloseEffect(bool isImmediate) => Fade(offAlpha, animTimeClose, Ease.InQuint);

    void Fade(float alpha, float seconds, Ease ease)
    {
        // Without this, the earlier fade and the new one would both set the alpha.
        Tweens.Kill(Id);
        Object.Get<Widget>()?.FadeTo(alpha, seconds).With(ease).As(Id);
    }
}
