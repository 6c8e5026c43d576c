/*
 * Builds the press, release and click animations of a button from short sequences on a rim and a
 * fill sprite. All of them run under one Id, and each event kills what is running before it starts
 * its own. At rest both sprites have alpha 0, the rim has scale 0.85 and the fill scale 0, and
 * ResetBoth brings them back there. The three events do nothing unless both sprites are alive.
 */
namespace PexloGames;

/// <summary>Spreads a ring and a fill over the button while it is pressed.</summary>
public sealed class ButtonEffectPress : GraphicEffectBase, IButtonEffect
{
    const float restingRim = 0.85f, shownAlpha = 0.5f, clickSpeed = 2.25f;

    public Sprite? buttonRimEffect, buttonFillEffect;

    public void PressEffect(bool isImmediate)
    {
        if (buttonRimEffect.Alive() is not { } rim || buttonFillEffect.Alive() is not { } fill) return;

        // This has to be read before Kill ends the tween. If an animation was cut short, a reset
        // of 0.1 seconds comes first, so that the new press grows from the resting scales.
        bool wasRunning = Tweens.IsRunning(Id);
        Tweens.Kill(Id);
        if (wasRunning) Tweens.Sequence().Append(Reset(rim, fill)).Append(Press(rim, fill)).As(Id);
        else Press(rim, fill).As(Id);
    }

    public void ReleaseEffect(bool isImmediate)
    {
        if (buttonRimEffect.Alive() is not { } rim || buttonFillEffect.Alive() is not { } fill) return;

        Tweens.Kill(Id);
        // Release only fades, so the scales go back at the end, when both sprites have reached
        // alpha 0 and the jump cannot be seen.
        Tweens.Sequence().Append(Release(rim, fill)).Do(ResetBoth).As(Id);
    }

    public void ClickEffect(bool isImmediate)
    {
        if (buttonRimEffect.Alive() is not { } rim || buttonFillEffect.Alive() is not { } fill) return;

        Tweens.Kill(Id);
        // Press lasts 0.85 seconds, the wait 0.2 and Release 1; at speed 2.25 the 2.05 seconds
        // take about 0.91.
        Tweens.Sequence().Append(Press(rim, fill)).Wait(0.2f).Append(Release(rim, fill)).Do(ResetBoth).AtSpeed(clickSpeed).As(Id);
    }

    protected override void OnEnabled() => ResetBoth();

    void ResetBoth()
    {
        Put(buttonRimEffect, restingRim);
        Put(buttonFillEffect, 0);
    }

    static void Put(Sprite? sprite, float scale)
    {
        if (sprite.Alive() is not { } ring) return;

        ring.Object.LocalScale = new(scale);
        ring.alpha = 0;
    }

    /// <summary>
    /// The rim's scale is read when the sequence is built, not when it plays. At the resting 0.85
    /// the fill grows from the start; at 0.1 or less it begins 0.1 seconds later.
    /// </summary>
    static Sequence Press(Sprite rim, Sprite fill) => Tweens.Sequence()
        .Insert(0, rim.FadeTo(shownAlpha, 0.33f).With(Ease.InOutQuad))
        .Insert(0, rim.Object.ScaleTo(1, 0.33f).With(Ease.OutQuad))
        .Insert(0.05f, fill.FadeTo(shownAlpha, 0.8f).With(Ease.InOutQuad))
        .Insert(rim.Object.LocalScale.X > 0.1f ? 0 : 0.1f, fill.Object.ScaleTo(1, 0.66f).With(Ease.InOutQuad));

    static Sequence Release(Sprite rim, Sprite fill) => Tweens.Sequence()
        .Insert(0, rim.FadeTo(0, 1).With(Ease.OutCirc))
        .Insert(0, fill.FadeTo(0, 1).With(Ease.OutCirc));

    Sequence Reset(Sprite rim, Sprite fill) => Tweens.Sequence()
        .Insert(0, fill.FadeTo(0, 0.1f).With(Ease.OutCirc))
        .Insert(0, rim.Object.ScaleTo(restingRim, 0.1f).With(Ease.OutCirc))
        .Do(ResetBoth);
}
