namespace PexloGames;

/// <summary>The buttons that open the game's pages on the web. They are hidden from players under 13.</summary>
public sealed class WebsiteLinker : Component
{
    [ByName] public void GoToSite() => Platform.OpenUrl(MakersPages.Game);
    [ByName] public void GoToForum() => Platform.OpenUrl(MakersPages.Forum);

    protected override void OnStarted()
    {
        if (!PlayerAge.IsOver13) Objects.Destroy(Object);
    }
}
