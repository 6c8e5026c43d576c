/*
 * Rebuilds the cards on every Fill and keeps one of them as the selection, from which the
 * highlight of each card is set. Clear drops cards and selection together, so with no dinosaurs
 * SelectedCard stays null.
 */
namespace PexloGames;

/// <summary>The cards of the dinosaurs that the player can ride. The one that is outside comes first.</summary>
public sealed class RideableDinoSelectionGrid : Component
{
    public Template dinoCard = null!;
    public Grid grid = null!;
    public Label? nothingToRide;

    readonly List<DinoCard> cards = [];

    public DinoCard? SelectedCard { get => field.Alive(); private set; }

    public void Fill(IReadOnlyList<PlayerDino> dinos)
    {
        Clear();
        // The dinosaur outside gets its card even if the given list lacks it, and the loop skips
        // it so that it does not get a second one.
        var outside = Game.CurrentOutOfHabitatDino.Alive()?.dinoBlueprint as PlayerDino;
        if (outside is not null) AddCard(outside);
        foreach (var dino in dinos)
            if (dino != outside) AddCard(dino);
        grid.Reposition();
        grid.Object.GetAbove<ScrollView>()?.ResetPosition();
        if (nothingToRide.Alive() is { } why)
        {
            why.Object.ActiveSelf = cards.Count == 0;
            DynamicLocalizedUILabel.On(why).SetTextFromTerm(HabitatManager.Instance.InhabitantCount == 0
                ? OwnMount.NoneToRide : "None of them has a saddle yet");
        }
        if (cards.Count > 0) SelectCard(cards[0]);
        // MakeModels gets a copy of the list, which a later Clear or Fill does not change.
        Start(DinoCard.MakeModels([.. cards]));
    }

    public void SelectCard(DinoCard chosen)
    {
        SelectedCard = chosen;
        foreach (var card in cards) card.SetSelected(card == chosen);
    }

    public void Clear()
    {
        foreach (var card in cards) Objects.Destroy(card.Object);
        cards.Clear();
        SelectedCard = null;
    }

    void AddCard(PlayerDino dino)
    {
        var card = Interface.AddChild(grid.Object, dinoCard).Get<DinoCard>()!;
        card.Initialize(dino);
        cards.Add(card);
    }
}
