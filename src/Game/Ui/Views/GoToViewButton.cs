namespace PexloGames;

/// <summary>A button that opens a view.</summary>
[Unfinished("it does nothing yet")]
public sealed class GoToViewButton : Component
{
    public bool showPreviousView;
    public ViewNames viewToShow, viewOnPVP;
    public bool disableOnPVP;

    public event Action? OnPressed;

    [ByName] public void GoToView() => OnPressed?.Invoke();
    [ByName] public void GoToPreviousView() => OnPressed?.Invoke();
}
