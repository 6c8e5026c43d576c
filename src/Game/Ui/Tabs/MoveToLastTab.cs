namespace PexloGames;

/// <summary>Remembers which page the player chose last, and goes back to it.</summary>
public sealed class MoveToLastTab : Component
{
    public TabSwitcher tabSwitcher = null!;

    public int currentTab { get; set; }

    [ByName] public void MoveBack() => tabSwitcher.TryChangeTab(currentTab);
}
