/*
 * Adds a banner colour to the group's look, white unless set.
 */
namespace PexloGames;

public partial class OfferGroupDisplayAsset
{
    public Colour HeadingBannerBottomGradient = Colour.White;
}
