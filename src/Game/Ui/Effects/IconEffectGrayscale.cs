namespace PexloGames;

/// <summary>Turns a picture grey while what it stands for cannot be had.</summary>
[Unfinished("it stays coloured")]
public sealed class IconEffectGrayscale : Component, IGraphicEffectSwitch
{
    public bool IsEffectActive => false;

    public void SetActive(bool doEffect, bool isImmediate) { }
}
