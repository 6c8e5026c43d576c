/*
 * Paints the tabs of a TabUI whenever it raises TabSwitched, to which the handler subscribes on
 * creation. The page index picks the entry in tabInfo, so the list must be in the same order as
 * the pages.
 */
namespace PexloGames;

/// <summary>The look of one tab.</summary>
[ContentRecord]
public sealed class TabButtonAppearance
{
    public Sprite tabButtonSprite = null!;
    public Label tabLabel = null!;
    public Colour activeColor = Colour.White, inactiveColor = Colour.White;
    public string activeSpriteName = "", inactiveSpriteName = "";
}

/// <summary>Highlights the selected tab.</summary>
public sealed class TabButtonAppearanceHandler : Component
{
    /// <summary>One entry for each tab.</summary>
    public List<TabButtonAppearance> tabInfo = [];
    public TabUI tabUI = null!;

    public void OnTabSwitched(int previousTab, int tabIndex)
    {
        // Checked before anything is painted, so an index without an entry leaves both tabs as
        // they were.
        if (tabIndex < 0 || tabIndex >= tabInfo.Count)
        {
            Debug.LogError($"No tabInfo corresponding to tabIndex:{tabIndex}");
            return;
        }
        // The old tab goes first: if both indexes are equal, the tab still ends up active.
        if (previousTab >= 0 && previousTab < tabInfo.Count) Show(tabInfo[previousTab], isActive: false);
        Show(tabInfo[tabIndex], isActive: true);
    }

    protected override void OnCreated() => Hear(tabUI.TabSwitched, OnTabSwitched);

    static void Show(TabButtonAppearance look, bool isActive)
    {
        look.tabButtonSprite.sprite = isActive ? look.activeSpriteName : look.inactiveSpriteName;
        look.tabButtonSprite.Colour = look.tabLabel.Colour = isActive ? look.activeColor : look.inactiveColor;
    }
}
