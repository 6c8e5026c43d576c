namespace PexloGames;

/// <summary>Remembers the tab that the player selected last, and returns to it.</summary>
public sealed class MoveToLastTab : Component
{
    public TabSwitcher tabSwitcher = null!;

    public int currentTab { get; set; }

    [ByName] public void MoveBack() => tabSwitcher.TryChangeTab(currentTab);
}
