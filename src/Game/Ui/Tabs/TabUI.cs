/*
 * Keeps one current page among several and moves its children in and out through UIFramework. Show
 * opens the window on the current page, ShowTab on a chosen one, and a click on a tab goes through
 * SwitchShownTab. Pages and tab buttons share their indexes, and listeners of TabSwitched learn of
 * changes. Whichever way the window first opens, Begin has to run before a page is brought in.
 */
namespace PexloGames;

/// <summary>A window with several pages, which its owner shows and hides as a whole.</summary>
public partial class TabUI : Component
{
    public SceneObject[] tabs = [];

    /// <summary>The parent of the tabs.</summary>
    public SceneObject? tabSwitcherParent;

    /// <summary>One tab for each page.</summary>
    public Button[] tabSwitchButtons = [];

    bool hasBegun;

    /// <summary>Raised with the previous and the new page.</summary>
    public Signal<int, int> TabSwitched { get; } = new();

    /// <summary>-1 for none.</summary>
    public int currentTabIndex { get; private set; }

    public bool Showing { get; private set; }

    public void Show(bool canShowTabSwitchButtons)
    {
        if (Showing) return;

        Begin();
        ShowChildren(canShowTabSwitchButtons);
        Showing = true;
    }

    /// <summary>Hides the window without an animation.</summary>
    public void HideNoDelay()
    {
        // The current index is kept, so the next Show returns to the same page.
        UIFramework.Instance?.MoveOutChildrenNoDelay(tabSwitcherParent);
        UIFramework.Instance?.MoveOutChildrenNoDelay(Content(currentTabIndex));
        Showing = false;
    }

    /// <summary>Opens the window on this page.</summary>
    public void ShowTab(int tabNum)
    {
        Begin();
        // Read before the switch, because ShowTabChildren overwrites the current index.
        int previous = currentTabIndex;
        if (Showing) SwitchShownTab(tabNum);
        else
        {
            UIFramework.Instance?.MoveInChildren(tabSwitcherParent);
            // A page that is already current only has to be brought in. With -1 the tabs appear
            // without a page.
            if (tabNum == previous) UIFramework.Instance?.MoveInChildren(Content(tabNum));
            else if (tabNum != -1) SwitchShownTab(tabNum);
            Showing = true;
            currentTabIndex = tabNum;
        }
        TabSwitched.Raise(previous, tabNum);
    }

    /// <summary>
    /// Only records the new page, after switching off the old one; the next Show brings it in.
    /// </summary>
    public void ChangeTabWhileHidden(int tabNum)
    {
        Debug.Log("TabUI.ChangeWhileHidden");
        if (Content(currentTabIndex) is { } page) UIFramework.Instance?.DeactivateChildrenForced(page);
        int previous = currentTabIndex;
        currentTabIndex = tabNum;
        TabSwitched.Raise(previous, tabNum);
    }

    protected virtual void ShowChildren(bool canShowTabSwitchButtons)
    {
        if (canShowTabSwitchButtons) UIFramework.Instance?.MoveInChildren(tabSwitcherParent);
        BringIn(currentTabIndex);
    }

    protected virtual void ShowTabChildren(int tabNum)
    {
        currentTabIndex = tabNum;
        BringIn(tabNum);
    }

    protected virtual void HideTabChildren(int tabNum)
    {
        if (tabNum >= 0 && tabNum < tabSwitchButtons.Length) tabSwitchButtons[tabNum].Object.Get<ToggleEffectEventEmitter>()?.OnClickSetOff();
        UIFramework.Instance?.MoveOutChildren(Content(tabNum));
    }

    protected override void OnCreated() => currentTabIndex = 0;

    protected override void OnStarted()
    {
        for (int i = 0; i < tabSwitchButtons.Length; i++)
        {
            // A copy for each handler. Sharing i, all of them would ask for the index after the
            // last tab.
            int index = i;
            tabSwitchButtons[i].Clicks.Add(() => SwitchShownTab(index));
        }
        Begin();
    }

    /// <summary>Hides all pages before the first one shows, which may be earlier than the start.</summary>
    void Begin()
    {
        // Runs once. Without the flag, OnStarted would hide a page that an earlier Show had
        // already brought in.
        if (hasBegun) return;

        hasBegun = true;
        foreach (var tab in tabs) UIFramework.Instance?.DeactivateChildren(tab);
    }

    void SwitchShownTab(int tabNum)
    {
        SoundManager.Instance?.PlayForwardButton();
        int previous = currentTabIndex;
        if (tabNum != previous)
        {
            HideTabChildren(previous);
            ShowTabChildren(tabNum);
        }
        // Raised for the open page too, for example as (2, 2).
        TabSwitched.Raise(previous, tabNum);
    }

    void BringIn(int tabNum) => UIFramework.Instance?.MoveInChildren(Content(tabNum));

    /// <summary>
    /// Null for -1, an index past the end or a destroyed page.
    /// </summary>
    SceneObject? Content(int tab) => tab >= 0 && tab < tabs.Length ? tabs[tab].Alive() : null;
}
