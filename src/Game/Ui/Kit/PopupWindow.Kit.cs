/*
 * Takes a group out of the list uiParentsToShow, so that it is no longer in it.
 */
namespace PexloGames;

public partial class PopupWindow
{
    public void RemoveUIParentToShow(UIParent parent) => uiParentsToShow.Remove(parent);
}
