/*
 * Starts an endless tween on start for each colour that is switched on: gradient top, gradient
 * bottom and base. They share one Id, so they run side by side and a single Kill ends them all.
 * The switches and target colours are read only at the start, so later changes to them have no
 * effect.
 */
namespace PexloGames;

/// <summary>Changes the colours of the sprite beside it to and fro without end.</summary>
public sealed class UIEffectLoopSpriteColor : GraphicEffectBase
{
    const float seconds = 0.75f;

    public bool useGradientTop, useGradientBottom, useBase;
    public Colour targetColorTop = Colour.White, targetColorBottom = Colour.White, targetColorBase = Colour.White;

    protected override void OnStarted()
    {
        Tweens.Kill(Id);
        if (Object.Get<Sprite>() is not { } sprite)
        {
            Debug.LogWarning("GraphicEffect has no sprite assigned!", this);
            return;
        }
        // A gradient colour that is not set counts as white.
        if (useGradientTop) Loop(() => sprite.gradientTop ?? Colour.White, c => sprite.gradientTop = c, targetColorTop);
        if (useGradientBottom) Loop(() => sprite.gradientBottom ?? Colour.White, c => sprite.gradientBottom = c, targetColorBottom);
        if (useBase) Loop(() => sprite.Colour, c => sprite.Colour = c, targetColorBase);

        void Loop(Func<Colour> get, Action<Colour> set, Colour to) =>
            Tweens.To(get, set, to, seconds, sprite).With(Ease.InOutSine).Loop(style: LoopStyle.BackAndForth).As(Id);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // The loops have no end of their own, so they are stopped along with the component.
        Tweens.Kill(Id);
    }
}
