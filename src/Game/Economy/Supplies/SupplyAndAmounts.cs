namespace PexloGames;

/// <summary>Part of a pack or of another list of goods.</summary>
[ContentRecord]
public sealed class SupplyAndAmounts
{
    public Supply supply = null!;
    public int amount;
}
