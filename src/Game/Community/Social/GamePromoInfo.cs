namespace PexloGames;

/// <summary>Another game that is recommended. Its pictures are named as sprites are; its pages stand in the order of the stores.</summary>
public sealed record GamePromoInfo(string Title, string Icon, string Image, IReadOnlyList<string> Links, string Desc)
{
    const int defaultStore = 1, secondStore = 2;

    /// <summary>Where this player gets his games.</summary>
    public string Link => Links[MakersPages.CameFromSecondStore ? secondStore : defaultStore];
}
