namespace PexloGames;

/// <summary>Buttons that lead to the game's pages on the web. Players under 13 do not see them.</summary>
public sealed class WebsiteLinker : Component
{
    [ByName] public void GoToSite() => Platform.OpenUrl(MakersPages.Game);
    [ByName] public void GoToForum() => Platform.OpenUrl(MakersPages.Forum);

    protected override void OnStarted()
    {
        if (!PlayerAge.IsOver13) Objects.Destroy(Object);
    }
}
