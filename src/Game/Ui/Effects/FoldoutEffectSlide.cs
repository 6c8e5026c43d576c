namespace PexloGames;

/// <summary>Slides one edge of a panel out and back.</summary>
public sealed class FoldoutEffectSlide : GraphicEffectBase, IToggleEffect, IParentEffect
{
    public Widget? foldoutSlider;

    /// <summary>True if the edge moves vertically.</summary>
    public bool useVertical;

    /// <summary>A positive value moves the upper or right edge, a negative one the lower or left edge.</summary>
    public float direction;

    /// <summary>If it is set, the group opens the panel only while the main button has no action.</summary>
    public ActionUI? actionUI;

    /// <summary>If it is set, the group opens the panel only where the player can fly.</summary>
    public JoystickFlyFoldoutToggle? flyFoldoutToggle;

    public bool IsAnimating { get; private set; }

    /// <summary>True while the panel is opening.</summary>
    public bool AnimatingIn { get; private set; }

    public bool Showing { get; private set; }

    [ByName] public void OpenEffect(bool isImmediate) => Slide(opens: true, Math.Clamp(direction + 1, 0, 1), 0.66f, Ease.OutExpo);
    [ByName] public void CloseEffect(bool isImmediate) => Slide(opens: false, Math.Clamp(-direction, 0, 1), 0.33f, Ease.InExpo);

    public void MoveInEffect(bool isImmediate)
    {
        if (actionUI.Alive() is { } bar ? bar.mainActionButton.actionOnPressed is null : flyFoldoutToggle.Alive()?.ShouldShow() ?? true) OpenEffect(false);
    }

    public void MoveOutEffect(bool isImmediate) => CloseEffect(false);

    void Slide(bool opens, float to, float seconds, Ease ease)
    {
        if (foldoutSlider.Alive()?.Object.Get<Anchors>() is not { } anchors) return;

        (IsAnimating, AnimatingIn) = (true, opens);
        Tweens.Kill(Id);
        var edge = useVertical ? direction > 0 ? anchors.top : anchors.bottom : direction > 0 ? anchors.right : anchors.left;
        Tweens.Sequence()
            .Append(Tweens.To(() => edge.relative, r => edge.relative = r, to, seconds, anchors).With(ease))
            .Wait(0.1f)
            .OnStart(() => anchors.update = AnchorUpdate.EveryFrame)
            .OnComplete(() =>
            {
                edge.relative = to;
                anchors.Place();
                anchors.update = AnchorUpdate.WhenEnabled;
                (Showing, IsAnimating) = (opens, false);
            })
            .As(Id);
    }
}
