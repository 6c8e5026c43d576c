namespace PexloGames;

/// <summary>What all menus share: the way to the other menus, and the title.</summary>
public sealed class MenuUIParent : UIParent
{
    public LeftNavButton[] leftNavButtons = [];
    public Label headerLabel = null!;
}
