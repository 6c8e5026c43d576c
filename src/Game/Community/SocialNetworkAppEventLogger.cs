namespace PexloGames;

/// <summary>Tells the social network what players spend their gems on.</summary>
[Unfinished("nothing is told")]
public sealed class SocialNetworkAppEventLogger : Component
{
    public static void LogEggPurchase(string eggName, int eggCost) { }
    public static void LogOutfitPurchase(string type, string outfitName, int price) { }
    public static void LogCompanionPurchase(string compyName, int price) { }
}
