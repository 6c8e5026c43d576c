namespace PexloGames;

/// <summary>Slides a panel out of its edge and back.</summary>
[Unfinished("it does not slide yet")]
public sealed class FoldoutEffectSlide : GraphicEffectBase, IToggleEffect, IParentEffect
{
    public Widget? foldoutSlider;
    public bool useVertical;
    public float direction;

    public bool IsAnimating { get; private set; }
    public bool AnimatingIn { get; private set; }
    public bool Showing { get; private set; }

    [ByName] public void OpenEffect(bool isImmediate) => Showing = true;
    [ByName] public void CloseEffect(bool isImmediate) => Showing = false;
    [ByName] public void MoveInEffect(bool isImmediate) { }
    [ByName] public void MoveOutEffect(bool isImmediate) { }
}
