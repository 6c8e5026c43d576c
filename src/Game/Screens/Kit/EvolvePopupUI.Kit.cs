/*
 * Closes the whole information window, not just this page of it.
 */
namespace PexloGames;

public partial class EvolvePopupUI
{
    public void Hide() => DinoInfoWindow.Hide();
}
