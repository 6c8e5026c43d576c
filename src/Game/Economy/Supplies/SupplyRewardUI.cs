/*
 * Writes the rewards of a container into rows that exist already, paired by their index, and gives
 * nothing to the player.
 */
namespace PexloGames;

/// <summary>Shows a list of supplies, one in each row.</summary>
public sealed class SupplyRewardUI : Component
{
    public List<ResourceAndQuantityUI> resourceAndQuantityUI = [];

    public void Initialize(SupplyRewardContainer supplyRewardContainer)
    {
        var rewards = supplyRewardContainer.SupplyAndAmountList;
        // Zip would stop at the shorter list and drop the surplus silently. On a mismatch no row
        // is written.
        if (rewards.Count != resourceAndQuantityUI.Count)
        {
            Debug.LogError("The number of ResourceAndQuantityUI's does not match the number of supplies in the reward container!");
            return;
        }
        foreach (var (row, reward) in resourceAndQuantityUI.Zip(rewards))
        {
            row.SetQuantityLabelText(Terms.Number(reward.amount));
            row.SetIconSprite(reward.supply.SpriteName);
            row.SetNameLabel(Terms.Say(reward.supply.AssetName));
        }
    }
}
