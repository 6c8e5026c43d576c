namespace PexloGames;

/// <summary>Opens the settings page with other games from the same makers.</summary>
public sealed class MoreGamesButton : Component
{
    public TabUI menuTabs = null!;
    public int tabNum;
    public Button button = null!;

    protected override void OnStarted() => button.Clicks.Add(() =>
    {
        if (menuTabs.Showing) menuTabs.ShowTab(tabNum);
        else
        {
            menuTabs.ChangeTabWhileHidden(tabNum);
            MainSceneUIManager.Instance?.ChangeView(ViewNames.Settings);
        }
    });
}
