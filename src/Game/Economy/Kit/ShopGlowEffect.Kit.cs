namespace PexloGames;

public partial class ShopGlowEffect
{
    /// <summary>False if something else starts it again after a loading screen.</summary>
    public bool playAfterLoadingFinished = true;

    partial void StayDark(LoadingScreenController screen)
    {
        if (!playAfterLoadingFinished) Unhear(screen.OnFadeOutComplete, EnableParticles);
    }
}
