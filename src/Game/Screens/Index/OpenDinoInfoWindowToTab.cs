namespace PexloGames;

/// <summary>Opens the window about the dinosaur on show.</summary>
public sealed class OpenDinoInfoWindowToTab : Component
{
    public DinoPreviewer previewer = null!;
    public DinoInfoTabs tab;

    [ByName]
    public void OnPressed()
    {
        if (previewer.CurrentlyPreviewedDino is { } dino) DinoInfoWindow.ShowWindow(dino, tab, previewer.isOwned);
    }
}
