/*
 * Moves a Greyness between 1, full colour, and 0, grey. Open and Close kill the running tween and
 * build a sequence, and Play sets its speed and starts it under Id. The Greyness exists only from
 * OnEnabled to OnDisabled; in between times both builders return null and Play does nothing.
 */
namespace PexloGames;

/// <summary>Shows the sprite beside it in grey when closed.</summary>
public sealed class ToggleEffectDesaturate : GraphicEffectBase, IToggleEffect, IButtonEffect
{
    const float seconds = 0.2f, atOnce = 1000;

    public bool closeOnStart = true;

    /// <summary>The material for the grey sprite.</summary>
    public Material? saturationRenderer;

    Greyness? greyness;
    /// <summary>
    /// Recorded even while there is no Greyness, so that a sprite opened before it is enabled is
    /// not closed by OnEnabled. Presses and clicks leave it alone.
    /// </summary>
    bool isOpen;

    public void OpenEffect(bool isImmediate)
    {
        isOpen = true;
        Play(Open(), isImmediate);
    }

    public void CloseEffect(bool isImmediate)
    {
        isOpen = false;
        Play(Close(), isImmediate);
    }

    public void PressEffect(bool isImmediate) => Play(Open(), isImmediate);
    public void ReleaseEffect(bool isImmediate) => Play(Close(), isImmediate);
    /// <summary>
    /// Close kills Id as well, but the new open sequence gets its Id only in Play and so survives.
    /// If Open gives null, Close is not called.
    /// </summary>
    public void ClickEffect(bool isImmediate) => Play(Open()?.Append(Close()!), isImmediate);

    protected override void OnEnabled()
    {
        if (Object.Get<Sprite>() is not { } sprite) return;

        greyness = new Greyness(sprite);
        greyness.Begin();
        if (closeOnStart && !isOpen) CloseEffect(true);
    }

    protected override void OnDisabled()
    {
        greyness?.End();
        greyness = null;
    }

    Sequence? Open()
    {
        Tweens.Kill(Id);
        return greyness is { } grey ? Tweens.Sequence().Append(grey.To(1, seconds)).Do(grey.BeColoured) : null;
    }

    Sequence? Close()
    {
        Tweens.Kill(Id);
        // The material has to be on the sprite before the fade to grey begins; Open drops it only
        // after the fade back to colour.
        return greyness is { } grey ? Tweens.Sequence().Do(() => grey.UseMaterial(saturationRenderer)).Append(grey.To(0, seconds)) : null;
    }

    void Play(Sequence? sequence, bool isImmediate) => sequence?.AtSpeed(isImmediate ? atOnce : 1).As(Id);
}
