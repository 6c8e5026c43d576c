namespace PexloGames;

/// <summary>An egg in the shop's background. It is hidden while a loading screen shows.</summary>
public sealed class ShopEgg : Component
{
    public void DisableEgg() => Object.ActiveSelf = false;
    public void EnableEgg() => Object.ActiveSelf = true;

    protected override void OnCreated()
    {
        if (LoadingScreenController.Instance is { } screen)
        {
            Hear(screen.OnFadeInStart, DisableEgg);
            Hear(screen.OnFadeOutComplete, EnableEgg);
        }
        DisableEgg();
    }
}
