/*
 * Declares the panel's two buttons and its heading as references that may be null.
 */
namespace PexloGames;

public partial class RateUsPanel
{
    public Button? rateUsButton, closeButton;
    public Label? wonHeadingLabel;
}
