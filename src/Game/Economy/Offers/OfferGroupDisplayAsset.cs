namespace PexloGames;

/// <summary>The colours of an offer group's popup.</summary>
public sealed class OfferGroupDisplayAsset : DataAsset
{
    public Colour BGColor = Colour.White, HeadingBannerColor = Colour.White, HeadingBannerBottomGradient = Colour.White;
    public Colour OfferNameColor = Colour.White, OfferDescColor = Colour.White, FadeColor = Colour.White, BuyButtonColor = Colour.White;
}
