namespace PexloGames;

/// <summary>Another game to recommend. Pictures are sprite names, and the links are in the order of the stores.</summary>
public sealed record GamePromoInfo(string Title, string Icon, string Image, IReadOnlyList<string> Links, string Desc)
{
    const int defaultStore = 1, secondStore = 2;

    /// <summary>The page in the store that this player uses.</summary>
    public string Link => Links[MakersPages.CameFromSecondStore ? secondStore : defaultStore];
}
