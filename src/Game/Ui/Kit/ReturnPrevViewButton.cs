/*
 * Adds itself to the clicks of the button beside it at creation, and asks the manager for the
 * previous name at each click.
 */
namespace PexloGames;

/// <summary>A button that returns to the previous view.</summary>
public sealed class ReturnPrevViewButton : Component
{
    [ByName]
    public void GoToPreviousView()
    {
        // A missing manager and a missing name both end in the warning.
        if (MainSceneUIManager.Instance is { PreviousViewName: { } name } ui) ui.ChangeView(name);
        else Debug.LogWarning("Return Button has no previous view to return to.", this);
    }

    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(GoToPreviousView);
}
