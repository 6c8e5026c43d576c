namespace PexloGames;

/// <summary>So much silver or food for so many gems, and how the shop shows it.</summary>
[ContentRecord]
public sealed class Currency
{
    public string name = "";

    /// <summary>The picture of the extra that one gets on top.</summary>
    public string bonusSprite = "";

    /// <summary>What it looks like among the page's templates.</summary>
    public string template = "";
    public Template? productIconPrefab;
    public SupplyExchangeData exchangeData = null!;
    public AudioClip? soundEffect;
}
