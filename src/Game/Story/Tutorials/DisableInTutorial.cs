namespace PexloGames;

/// <summary>
/// Keeps something away from a new player until a tutorial comes to it: it is grey, cannot be pressed, or is not there at all. In the
/// last case this component is on as long as the thing is held back.
/// </summary>
public sealed class DisableInTutorial : Component
{
    const float greyGoesAfter = 0.1f;

    /// <summary>It comes back with this step.</summary>
    public TutorialStepScriptable? enableOnStep;
    public bool grayOutOnly, disableOnly;

    public void DisableElement()
    {
        if (grayOutOnly)
        {
            ToggleCollider(false);
            (Object.Get<IconEffectGrayscale>() ?? Object.Add<IconEffectGrayscale>()).SetActive(true, isImmediate: true);
        }
        else if (disableOnly) ToggleCollider(false);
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
            Objects.Destroy(grey, greyGoesAfter);
        }
        else if (disableOnly) ToggleCollider(true);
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

    /// <summary>Somebody has switched the thing on during the tutorial: it goes off again.</summary>
    protected override void OnEnabled()
    {
        if (!grayOutOnly && !disableOnly) Object.ActiveSelf = false;
    }

    /// <summary>The group that shows it. While that is hidden, the thing stays hidden too.</summary>
    UIParent? Group => Object.Parent?.Get<UIParent>();

    /// <summary>A button that has not been shown yet has none.</summary>
    void ToggleCollider(bool on) => (Object.Get<Button>()?.Collider ?? Object.Get<WidgetCollider>())?.Enabled = on;
}
