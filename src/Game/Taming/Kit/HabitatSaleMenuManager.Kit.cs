/*
 * Stores the habitat before the dialog opens, because the accept callback reads it from
 * targetStable.
 */
namespace PexloGames;

public partial class HabitatSaleMenuManager
{
    public void ShowStableSalePopUp(Habitat stable)
    {
        targetStable = stable;
        dialogPanel.Show();
    }
}
