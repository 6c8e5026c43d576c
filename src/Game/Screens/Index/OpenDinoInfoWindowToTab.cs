namespace PexloGames;

/// <summary>Opens the information window of the selected dinosaur on a certain tab.</summary>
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
