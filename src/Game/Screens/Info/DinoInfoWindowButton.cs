namespace PexloGames;

/// <summary>Tells the rider about the dinosaur below him.</summary>
public sealed class DinoInfoWindowButton : Component
{
    [ByName]
    public void OnClick()
    {
        if (Game.LocalRider.Alive()?.MountedDino is { } dino) DinoInfoWindow.ShowWindow(dino, DinoInfoTabs.Bio, isOwned: true);
    }
}
