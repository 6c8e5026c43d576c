namespace PexloGames;

/// <summary>A page of the menu, in the frame that all pages share.</summary>
[Unfinished("the frame does not follow the page yet")]
public class MenuView : UIView
{
    public MenuUIParent menuUIParent = null!;
    public string menuTitle = "";
}
