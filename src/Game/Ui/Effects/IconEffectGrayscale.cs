namespace PexloGames;

/// <summary>Turns the picture beside it grey while what it stands for cannot be had.</summary>
public sealed class IconEffectGrayscale : Component, IGraphicEffectSwitch
{
    const float seconds = 0.2f, atOnce = 1000;

    public float desaturatedAlpha = 0.5f;

    /// <summary>What the grey picture is drawn with.</summary>
    public Material? saturationRenderer;

    Greyness? greyness;
    bool isGrey;

    public bool IsEffectActive => isGrey;

    public void SetActive(bool doEffect, bool isImmediate)
    {
        Tweens.Kill(Id);
        isGrey = doEffect;
        if (Grey is not { } grey) return;

        if (doEffect) grey.UseMaterial(saturationRenderer);
        var change = Tweens.Sequence().Insert(0, grey.To(doEffect ? 0 : 1, seconds)).Insert(0, grey.Sprite.FadeTo(doEffect ? desaturatedAlpha : 1, seconds));
        if (!doEffect) change.OnComplete(grey.BeColoured);
        change.AtSpeed(isImmediate ? atOnce : 1).As(Id);
    }

    protected override void OnEnabled()
    {
        if (isGrey) Grey?.UseMaterial(saturationRenderer);
    }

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
