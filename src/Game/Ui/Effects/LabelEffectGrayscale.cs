namespace PexloGames;

/// <summary>Turns words grey while what they stand for cannot be had.</summary>
[Unfinished("it stays coloured")]
public sealed class LabelEffectGrayscale : Component, IGraphicEffectSwitch
{
    public void SetActive(bool doEffect, bool isImmediate) { }
}
