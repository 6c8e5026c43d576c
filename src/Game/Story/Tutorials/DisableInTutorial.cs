namespace PexloGames;

/// <summary>
/// Disables a part of the interface until a tutorial reaches a certain step. It is grey, or hidden. This
/// component is enabled as long as its object is hidden.
/// </summary>
public sealed partial class DisableInTutorial : Component
{
    const float greySecondsToLeave = 0.1f;

    /// <summary>The step that makes the part available.</summary>
    public TutorialStepScriptable? enableOnStep;
    public bool grayOutOnly;

    public void DisableElement()
    {
        if (grayOutOnly)
        {
            ToggleCollider(false);
            (Object.Get<IconEffectGrayscale>() ?? Object.Add<IconEffectGrayscale>()).SetActive(true, isImmediate: true);
        }
        else if (StaysInSight) ToggleCollider(false);
        else
        {
            Enabled = true;
            if (Object.ActiveSelf) Object.ActiveSelf = false;
            Object.Get<UIParent>()?.CanShow = false;
        }
    }

    public void EnableElement()
    {
        if (grayOutOnly)
        {
            ToggleCollider(true);
            if (Object.Get<IconEffectGrayscale>() is not { } grey) return;

            grey.SetActive(false, isImmediate: true);
            Objects.Destroy(grey, greySecondsToLeave);
        }
        else if (StaysInSight) ToggleCollider(true);
        else
        {
            bool wasHeldBack = Enabled;
            Enabled = false;
            Object.Get<UIParent>()?.CanShow = true;
            if (!wasHeldBack || Group.Alive() is { Showing: false }) return;

            Object.ActiveSelf = true;
            if (Object.Get<UITween>() is not null) UIFramework.Instance?.MoveIn(Object);
        }
    }

    /// <summary>Something else has shown the object during the tutorial, so it is hidden again.</summary>
    protected override void OnEnabled()
    {
        if (!grayOutOnly && !StaysInSight) Object.ActiveSelf = false;
    }

    partial bool StaysInSight { get; }

    /// <summary>The group that the object belongs to. The object must not show while its group is hidden.</summary>
    UIParent? Group => Object.Parent?.Get<UIParent>();

    /// <summary>A button creates its collider when it is first shown.</summary>
    void ToggleCollider(bool on) => (Object.Get<Button>()?.Collider ?? Object.Get<WidgetCollider>())?.Enabled = on;
}
