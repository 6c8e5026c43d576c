/*
 * Moves the tabs and the current page out. A second Hide does nothing until Showing is true again.
 */
namespace PexloGames;

public partial class TabUI
{
    public void Hide()
    {
        if (!Showing) return;

        HideChildren();
        Showing = false;
    }

    protected virtual void HideChildren()
    {
        UIFramework.Instance?.MoveOutChildren(tabSwitcherParent);
        UIFramework.Instance?.MoveOutChildren(Content(currentTabIndex));
    }
}
