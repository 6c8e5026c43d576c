namespace PexloGames;

/// <summary>A supply and its amount in the reward for a new rank.</summary>
[ContentRecord]
public sealed class SupplyAndQuantity
{
    public Supply supply = null!;
    public int quantity;
}
