/*
 * Takes the name and price of a bought egg, outfit or companion in static methods whose empty
 * bodies leave nothing behind.
 */
namespace PexloGames;

/// <summary>Counts what players spend their gems on.</summary>
[Unfinished("nothing is counted")]
public sealed class AnalyticsEventLogger : Component
{
    public static void LogEggPurchase(string eggName, int eggCost) { }
    public static void LogOutfitPurchase(string type, string outfitName, int price) { }
    public static void LogCompanionPurchase(string compyName, int price) { }
}
