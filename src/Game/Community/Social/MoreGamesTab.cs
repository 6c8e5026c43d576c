namespace PexloGames;

/// <summary>Fills a page of the settings with the makers' other games.</summary>
public sealed class MoreGamesTab : Component
{
    public Grid gamesGrid = null!;
    public Template gamePromoPrefab = null!;

    protected override void OnStarted()
    {
        foreach (var old in gamesGrid.Object.Children.ToArray()) Objects.DestroyNow(old);
        foreach (var game in MoreGamesData.Games) Interface.AddChild(gamesGrid.Object, gamePromoPrefab).Get<GamePromoDisplay>()!.SetGameDetails(game);
        gamesGrid.Reposition();
    }
}
