/*
 * Hides the offer button on enabling if useOfferButton is false.
 */
namespace PexloGames;

public partial class OfferStartController
{
    public bool useOfferButton = true;

    protected override void OnEnabled()
    {
        if (!useOfferButton) offerButtonTransform.ActiveSelf = false;
    }
}
