namespace PexloGames;

/// <summary>What a pack looks like: its price, its goods and its dinosaurs.</summary>
public sealed class PackOfferUI : Component
{
    /// <summary>They shrink with a panel that is narrower than usual.</summary>
    public SceneObject[] transformsToScale = [];

    public OfferUI OfferUI => Object.Get<OfferUI>()!;
    public DinoRewardUI? DinoRewardUI => Object.Get<DinoRewardUI>().Alive();
    public SupplyRewardUI? SupplyRewardUI => Object.Get<SupplyRewardUI>().Alive();

    /// <summary>Opens the offer as a popup of its own.</summary>
    public void Show()
    {
        OfferUI.Show();
        DinoRewardUI?.Show();
    }

    public void Hide()
    {
        OfferUI.Hide();
        DinoRewardUI?.Hide();
    }
}
