/*
 * Looks up the panel's SupplyRewardUI at each read; null if none is alive.
 */
namespace PexloGames;

public partial class PackOfferPanelUI
{
    public SupplyRewardUI? PanelSupplyRewardUI => Object.Get<SupplyRewardUI>().Alive();
}
