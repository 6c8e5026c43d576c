/*
 * Fills the dialog for a habitat from its price; the template is not read.
 */
namespace PexloGames;

public partial class SellDialogContentUI
{
    public void SetupHabitatSellContent(Template habitatPrefab, int sellPrice) => Write(sellPrice);
}
