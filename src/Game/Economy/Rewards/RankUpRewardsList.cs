namespace PexloGames;

/// <summary>The rewards of each rank, in addition to its gold and gems.</summary>
public sealed class RankUpRewardsList : DataAsset
{
    /// <summary>The first entry belongs to rank 2.</summary>
    public List<RankUpRewards?> RankUpRewardsByRank = [];
}

[ContentRecord]
public sealed class RankUpRewards
{
    public List<SupplyAndQuantity> supplyAndQuantity = [];
}
