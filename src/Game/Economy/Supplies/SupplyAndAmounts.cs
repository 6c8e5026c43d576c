namespace PexloGames;

/// <summary>A supply and its amount in a list of goods.</summary>
[ContentRecord]
public sealed class SupplyAndAmounts
{
    public Supply supply = null!;
    public int amount;
}
