/*
 * Flips the popup: a showing one hides, a hidden one shows.
 */
namespace PexloGames;

public partial class RankUpPopup
{
    [ByName]
    public void ShowHideTest()
    {
        if (Showing) Hide();
        else Show();
    }
}
