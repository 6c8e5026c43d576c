namespace PexloGames;

/// <summary>The colours of an offer group's popup.</summary>
public sealed partial class OfferGroupDisplayAsset : DataAsset
{
    public Colour BGColor = Colour.White, HeadingBannerColor = Colour.White;
    public Colour OfferNameColor = Colour.White, OfferDescColor = Colour.White, FadeColor = Colour.White, BuyButtonColor = Colour.White;
}
