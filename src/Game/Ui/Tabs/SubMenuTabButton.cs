namespace PexloGames;

/// <summary>The look of a small tab inside a page.</summary>
[Unfinished("it does not change yet")]
public sealed class SubMenuTabButton : GraphicEffectBase, IToggleEffect
{
    [ByName] public void SetActive(bool active) { }
    [ByName] public void OpenEffect(bool isImmediate) => SetActive(true);
    [ByName] public void CloseEffect(bool isImmediate) => SetActive(false);
}
