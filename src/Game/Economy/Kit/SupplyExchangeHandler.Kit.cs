/*
 * Turns amounts of meat or gold into a price in gems: GemsFor gets the amount and the supply's
 * AmountPerGem, read at each call.
 */
namespace PexloGames;

public partial class SupplyExchangeHandler
{
    public static int MEAT_PER_GEM => SupplyContainer.Instance.Meat.AmountPerGem;
    public static int GOLD_PER_GEM => SupplyContainer.Instance.Gold.AmountPerGem;

    public static int GetGemCostForMeatAmount(int meatAmount) => GemsFor(meatAmount, MEAT_PER_GEM);
    public static int GetGemCostForGoldAmount(int goldAmount) => GemsFor(goldAmount, GOLD_PER_GEM);
}
