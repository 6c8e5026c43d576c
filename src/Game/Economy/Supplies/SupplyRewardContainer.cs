/*
 * Keeps a list of rewards and adds each amount to its supply, in list order; nothing is removed
 * from the list, so a second call gives everything again.
 */
namespace PexloGames;

/// <summary>A list of supplies that are given together.</summary>
public sealed class SupplyRewardContainer : Component
{
    public List<SupplyAndAmounts> supplyAndAmountList = [];

    public List<SupplyAndAmounts> SupplyAndAmountList => supplyAndAmountList;

    public void AllocateAmountsToSupply() => AllocatAmountsToSupply(supplyAndAmountList);

    public void AllocatAmountsToSupply(IReadOnlyList<SupplyAndAmounts> supplyAndAmountList)
    {
        foreach (var reward in supplyAndAmountList) reward.supply.AddSupply(reward.amount, true);
    }
}
