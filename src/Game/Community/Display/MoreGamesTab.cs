/*
 * Replaces whatever the grid holds at the start with one card for each game in MoreGamesData.
 */
namespace PexloGames;

/// <summary>Fills the settings page with other games.</summary>
public sealed class MoreGamesTab : Component
{
    public Grid gamesGrid = null!;
    public Template gamePromoPrefab = null!;

    protected override void OnStarted()
    {
        // Destroying a child changes the collection, so the loop runs over a copy.
        foreach (var old in gamesGrid.Object.Children.ToArray()) Objects.DestroyNow(old);
        foreach (var game in MoreGamesData.Games) Interface.AddChild(gamesGrid.Object, gamePromoPrefab).Get<GamePromoDisplay>()!.SetGameDetails(game);
        gamesGrid.Reposition();
    }
}
