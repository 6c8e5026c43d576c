namespace PexloGames;

/// <summary>The colours in which a group of offers presents itself.</summary>
public sealed class OfferGroupDisplayAsset : DataAsset
{
    public Colour BGColor = Colour.White, HeadingBannerColor = Colour.White, HeadingBannerBottomGradient = Colour.White;
    public Colour OfferNameColor = Colour.White, OfferDescColor = Colour.White, FadeColor = Colour.White, BuyButtonColor = Colour.White;
}
