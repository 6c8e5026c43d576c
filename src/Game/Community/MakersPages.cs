namespace PexloGames;

/// <summary>The addresses of the game's pages on the web.</summary>
public static class MakersPages
{
    /// <summary>False as long as the addresses are only examples. Buttons that lead there are hidden then.</summary>
    public static bool AreOnline => !new Uri(Home).Host.EndsWith(".example", StringComparison.Ordinal);

    public const string SupportAddress = "support@pexlo.example";

    public const string Home = "https://www.pexlo.example/";
    public const string Game = Home + "dinosaurs";
    public const string Forum = "https://forum.pexlo.example/dinosaurs";

    public const string SocialNetwork = "https://social.example/pexlogames";
    public const string PhotoPage = "https://photos.example/pexlogames";
    public const string NewsPage = "https://news.example/pexlogames";
    public const string VideoPage = "https://videos.example/pexlogames";

    /// <summary>The address of a photo that a player has shared.</summary>
    public const string SocialPhoto = "https://social.example/photos/";

    public const string SecondStore = "com.second.store";

    public const string DefaultStore = "market://details?id=", SecondStorePage = "https://second.store.example/app/";

    const string package = "com.pexlogames.dinosaurs";

    /// <summary>The page for ratings in the store from which the player got the game.</summary>
    public static string StorePage => (CameFromSecondStore ? SecondStorePage : DefaultStore) + package;

    public static bool CameFromSecondStore => Platform.StoreName == SecondStore;
}
