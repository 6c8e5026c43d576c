namespace PexloGames;

/// <summary>A button that opens a view, or returns to the previous one.</summary>
public sealed partial class GoToViewButton : Component
{
    public bool showPreviousView;
    public ViewNames viewToShow;

    /// <summary>The view that it opens in matches.</summary>
    public ViewNames viewOnPVP;

    public Signal OnPressed { get; } = new();

    [ByName]
    public void GoToView()
    {
        if (IsDisabled) return;

        OnPressed.Raise();
        MainSceneUIManager.Instance?.ChangeView(NetworkRoomInfo.IsStoryRoom ? viewToShow : viewOnPVP);
    }

    [ByName]
    public void GoToPreviousView()
    {
        if (IsDisabled) return;

        OnPressed.Raise();
        if (MainSceneUIManager.Instance is not { } ui) return;

        if (PlayerScreen.IsPageOpen) ui.LeaveMenu(); // with one click, however many pages were opened
        else ui.ShowPreviousView();
    }

    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(showPreviousView ? GoToPreviousView : GoToView);

    partial bool IsDisabled { get; }
}
