/*
 * Fades saturation and alpha together, to grey and desaturatedAlpha or back to full colour and 1.
 * SetActive stores the state and runs the fade under the component's Id, while enabling and
 * disabling put the grey material on and take it off.
 */
namespace PexloGames;

/// <summary>Shows the sprite beside it in grey while its action or item is not available.</summary>
public sealed partial class IconEffectGrayscale : Component, IGraphicEffectSwitch
{
    const float seconds = 0.2f, atOnce = 1000;

    public float desaturatedAlpha = 0.5f;

    /// <summary>The material for the grey sprite.</summary>
    public Material? saturationRenderer;

    Greyness? greyness;
    bool isGrey;

    public void SetActive(bool doEffect, bool isImmediate)
    {
        Tweens.Kill(Id);
        isGrey = doEffect;
        if (Grey is not { } grey) return;

        // The material must be there before the fade to grey starts. On the way back it stays
        // until the fade is complete, or the colour would jump.
        if (doEffect) grey.UseMaterial(saturationRenderer);
        var change = Tweens.Sequence().Insert(0, grey.To(doEffect ? 0 : 1, seconds)).Insert(0, grey.Sprite.FadeTo(doEffect ? desaturatedAlpha : 1, seconds));
        if (!doEffect) change.OnComplete(grey.BeColoured);
        // At speed 1000 the 0.2 seconds shrink to 0.0002.
        change.AtSpeed(isImmediate ? atOnce : 1).As(Id);
    }

    protected override void OnEnabled()
    {
        if (isGrey) Grey?.UseMaterial(saturationRenderer);
    }

    /// <summary>
    /// Uses the field, not the property, so that disabling does not create a Greyness.
    /// </summary>
    protected override void OnDisabled() => greyness?.BeColoured();

    Greyness? Grey
    {
        get
        {
            if (greyness is null && Object.Get<Sprite>() is { } sprite)
            {
                greyness = new Greyness(sprite);
                greyness.Begin();
            }
            return greyness;
        }
    }
}
