/*
 * Reports each tab that is asked for to the MoveToLastTab beside it, and moves the tab buttons and
 * the current page out.
 */
namespace PexloGames;

public partial class TabSwitcher
{
    partial void OnAsked(int tabNum) => Object.Get<MoveToLastTab>()?.currentTab = tabNum;

    public void ChangeTabIndex(int newIndex) => CurrentTabIndex = newIndex;

    public virtual void HideChildren()
    {
        // Stops the movement still held here first, so that two do not pull at the same buttons.
        UIFramework.Instance?.Stop(movingButtons);
        movingButtons = UIFramework.Instance?.MoveOutChildren(buttonParent);
        if (Content(CurrentTabIndex) is { } page) UIFramework.Instance?.MoveOutChildren(page);
    }
}
