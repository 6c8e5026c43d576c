namespace PexloGames;

/// <summary>An amount of silver or food that the shop sells for gems, and how it is shown.</summary>
[ContentRecord]
public sealed class Currency
{
    public string name = "";

    /// <summary>The picture of the bonus.</summary>
    public string bonusSprite = "";

    /// <summary>The key of its panel in the page's templates.</summary>
    public string template = "";
    public Template? productIconPrefab;
    public SupplyExchangeData exchangeData = null!;
    public AudioClip? soundEffect;
}
