namespace PexloGames;

/// <summary>Fades the panel beside it in and out. Its contents stay active.</summary>
public sealed class PanelEffectFadeAlpha : GraphicEffectBase, IPanelEffect
{
    const float seconds = 0.15f, atOnce = 10000;

    public void ShowEffect(bool isImmediate) => Fade(1, Ease.OutCirc, isImmediate);
    public void HideEffect(bool isImmediate) => Fade(0, Ease.InCirc, isImmediate);

    void Fade(float alpha, Ease ease, bool isImmediate)
    {
        Tweens.Kill(Id);
        Object.Get<Panel>()?.FadeTo(alpha, seconds).With(ease).AtSpeed(isImmediate ? atOnce : 1).As(Id);
    }
}
