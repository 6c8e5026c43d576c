namespace PexloGames;

/// <summary>Remembers the tab that was asked for last on the same object, by a click or by code, and returns to it.</summary>
public sealed class MoveToLastTab : Component
{
    public TabSwitcher tabSwitcher = null!;

    public int currentTab { get; set; }

    [ByName] public void MoveBack() => tabSwitcher.TryChangeTab(currentTab);
}
