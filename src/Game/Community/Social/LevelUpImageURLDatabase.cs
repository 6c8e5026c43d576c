namespace PexloGames;

/// <summary>The pictures that players share after a new rank.</summary>
public sealed class LevelUpImageURLDatabase : DataAsset
{
    const int ranks = 47, pictures = 7;

    /// <summary>The addresses by rank. There is no picture for rank 0.</summary>
    public string[] imageUrls = ["null", .. Enumerable.Range(1, ranks).Select(rank => $"{MakersPages.Home}ranks/{(rank - 1) * pictures / ranks + 1}.png")];

    /// <summary>Null for a rank without a picture.</summary>
    public string? PictureFor(int rank) => imageUrls.ElementAtOrDefault(rank) is { } url && Uri.IsWellFormedUriString(url, UriKind.Absolute) ? url : null;
}
