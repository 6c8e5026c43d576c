namespace PexloGames;

/// <summary>Opens the information window of the player's mount.</summary>
public sealed class DinoInfoWindowButton : Component
{
    [ByName]
    public void OnClick()
    {
        if (Game.LocalRider.Alive()?.MountedDino is { } dino) DinoInfoWindow.ShowWindow(dino, DinoInfoTabs.Bio, isOwned: true);
    }
}
