namespace PexloGames;

/// <summary>What each new rank brings, beside its gold and gems.</summary>
public sealed class RankUpRewardsList : DataAsset
{
    /// <summary>The first entry is for rank 2.</summary>
    public List<RankUpRewards?> RankUpRewardsByRank = [];
}

[ContentRecord]
public sealed class RankUpRewards
{
    public List<SupplyAndQuantity> supplyAndQuantity = [];
}
