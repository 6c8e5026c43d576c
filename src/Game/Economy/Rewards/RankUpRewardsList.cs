namespace PexloGames;

/// <summary>What each new rank brings, beside its gold and gems.</summary>
public sealed class RankUpRewardsList : DataAsset
{
    /// <summary>From rank 2 on.</summary>
    public List<RankUpRewards?> RankUpRewardsByRank = [];
}

[ContentRecord]
public sealed class RankUpRewards
{
    public List<SupplyAndQuantity> supplyAndQuantity = [];
}
