namespace PexloGames;

/// <summary>Shows the label beside it in grey while its action or item is not available.</summary>
public sealed class LabelEffectGrayscale : Component, IGraphicEffectSwitch
{
    const float seconds = 0.2f, atOnce = 1000;

    public Colour desaturateColor = new(0.49f, 0.47f, 0.48f);

    Colour? saturateColor;

    public void SetActive(bool doEffect, bool isImmediate)
    {
        Tweens.Kill(Id);
        if (Object.Get<Label>() is not { } label) return;

        saturateColor ??= label.Colour;
        label.ColourTo(doEffect ? desaturateColor : saturateColor.Value, seconds).AtSpeed(isImmediate ? atOnce : 1).As(Id);
    }

    protected override void OnCreated() => saturateColor ??= Object.Get<Label>()?.Colour;
}
