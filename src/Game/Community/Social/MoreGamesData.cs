/*
 * Supplies the games that MoreGamesTab shows as recommendations. The list and its records are
 * built anew at each read of Games.
 */
namespace PexloGames;

/// <summary>Other games from the same makers, in the order of the page.</summary>
public static class MoreGamesData
{
    public static IReadOnlyList<GamePromoInfo> Games =>
    [
        new("Reef Riders", "egg", "land/sea", LinksTo("reef"), "Ride a giant turtle from island to island."),
        new("Mammoth Valley", "meat", "land/snow", LinksTo("mammoths"), "Lead your herd through the last winter."),
        new("Sky Herd", "wing", "land/sky", LinksTo("sky"), "Raise a flock of flying reptiles above the clouds."),
    ];

    static string[] LinksTo(string game)
    {
        string package = "com.pexlogames." + game;
        // The order is fixed by GamePromoInfo.Link, which reads index 1 for the default store and
        // 2 for the second one. The web page at index 0 must stay in front, or players land in the
        // wrong store.
        return [MakersPages.Home + game, MakersPages.DefaultStore + package, MakersPages.SecondStorePage + package];
    }
}
