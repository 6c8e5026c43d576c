namespace PexloGames;

/// <summary>The look of a pack: its price, supplies and dinosaurs.</summary>
public sealed class PackOfferUI : Component
{
    /// <summary>Objects that get smaller if the panel is narrower than usual.</summary>
    public SceneObject[] transformsToScale = [];

    public OfferUI OfferUI => Object.Get<OfferUI>()!;
    public DinoRewardUI? DinoRewardUI => Object.Get<DinoRewardUI>().Alive();
    public SupplyRewardUI? SupplyRewardUI => Object.Get<SupplyRewardUI>().Alive();

    /// <summary>Opens the pack as a popup.</summary>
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
