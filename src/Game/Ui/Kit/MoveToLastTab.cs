namespace PexloGames;

/// <summary>Remembers the tab that the player selected last, and returns to it.</summary>
public sealed class MoveToLastTab : Component
{
    public TabSwitcher tabSwitcher = null!;

    public int currentTab { get; set; }

    [ByName] public void MoveBack() => tabSwitcher.TryChangeTab(currentTab);

    protected override void OnStarted()
    {
        for (int i = 0; i < tabSwitcher.tabs.Length; i++)
        {
            int index = i;
            tabSwitcher.tabs[i].tabButton.Clicks.Add(() => currentTab = index);
        }
    }
}
