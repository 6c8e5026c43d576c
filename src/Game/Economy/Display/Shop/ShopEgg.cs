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
            screen.OnFadeInStart += DisableEgg;
            screen.OnFadeOutComplete += EnableEgg;
        }
        DisableEgg();
    }

    protected override void OnDestroyed()
    {
        if (LoadingScreenController.Instance is not { } screen) return;

        screen.OnFadeInStart -= DisableEgg;
        screen.OnFadeOutComplete -= EnableEgg;
    }
}
