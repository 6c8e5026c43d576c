namespace PexloGames;

/// <summary>A class of fighters and what they can do.</summary>
[Unfinished("has no abilities")]
public sealed class DinoClass : DataAsset
{
    public string description = "";
    public string genusSprite = "";
}
