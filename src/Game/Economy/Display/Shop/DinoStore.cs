namespace PexloGames;

/// <summary>The shop page with dinosaurs: a card for each kind, and the chosen one beside them.</summary>
public sealed class DinoStore : Store
{
    const string usualTemplate = "Default";

    public DinoPurchaseHandler dinoPurchaseHandler = null!;

    readonly List<DinoShopObject> cards = [];
    readonly Queue<CharacterData> coming = [];

    DinoSaleUI? sale => parent?.GetBelow<DinoSaleUI>(alsoInactive: true).Alive();

    public override void Build()
    {
        TellBuild();
        if (Check()) Fill();
        Refresh();
    }

    public override void Hide()
    {
        parent?.ActiveSelf = false;
        TellHide();
    }

    protected override void OnEnabled() => HearWhileOn(HabitatManager.InhabitantsChanged, Refresh);

    /// <summary>Creates one card each frame, so that the page opens without a delay.</summary>
    protected override void Tick()
    {
        if (!coming.TryDequeue(out var kind)) return;

        var card = Interface.AddChild(Shelf, templates[usualTemplate]).Get<DinoShopObject>()!;
        card.Setup(kind, dinoPurchaseHandler);
        card.buyButton!.Clicks.Add(() => Choose(card));
        card.Refresh();
        card.SetSelected(cards.Count == 0);
        cards.Add(card);
        Shelf.Get<Grid>()!.Reposition();
    }

    void Fill()
    {
        cards.Clear();
        coming.Clear();
        foreach (var kind in CharacterDataContainer.allDinosList.OrderBy(kind => kind.BaseSilverCost)) coming.Enqueue(kind);
        sale!.Show(coming.Peek(), dinoPurchaseHandler);
    }

    void Choose(DinoShopObject chosen)
    {
        foreach (var card in cards) card.SetSelected(card == chosen);
        sale!.Show(chosen.Kind, dinoPurchaseHandler);
    }

    /// <summary>Called when the player has bought, sold or tamed a dinosaur.</summary>
    void Refresh()
    {
        if (currentOpen != this) return;

        foreach (var card in cards) card.Refresh();
        sale?.Refresh();
    }
}
