namespace PexloGames;

/// <summary>
/// The grid of cards in the dinosaur index. The player's own kinds come first, then premium ones. The first card is selected when the
/// page opens.
/// </summary>
public sealed class DinoGrid : Component
{
    public Grid grid = null!;

    public IEnumerable<DinoCard> Cards => Object.Children.Select(child => child.Get<DinoCard>()).OfType<DinoCard>();

    /// <summary>The cards in the order in which they are shown.</summary>
    public IEnumerable<DinoCard> OrderedCards => Cards.OrderBy(static card => card.Object, Comparer<SceneObject>.Create(GridCustomSort));

    public void SetCardAsSelected(CharacterData characterData)
    {
        foreach (var card in Cards) card.SetSelected(card.DisplayDinoCharacterID == characterData.ID);
    }

    public static int GridCustomSort(SceneObject a, SceneObject b)
    {
        DinoCard one = a.Get<DinoCard>()!, other = b.Get<DinoCard>()!;
        if (one.isOwned || other.isOwned) return other.isOwned.CompareTo(one.isOwned);
        return other.dinoSpeciesData.IsPremium.CompareTo(one.dinoSpeciesData.IsPremium);
    }

    protected override void OnEnabled()
    {
        grid.Order = GridCustomSort;
        grid.Reposition();
        After(Wait.NextFrame, Begin);
        HearWhileOn(HabitatManager.InhabitantsChanged, static () => DinoIndexViewParent.instance?.ShowNewcomers());
    }

    /// <summary>Apart from the first picture of the page, which has enough to do and is still transparent.</summary>
    void Begin()
    {
        Object.GetAbove<ScrollView>()?.ResetPosition();
        if (DinoIndexViewParent.instance is not { } page) return;

        var asked = Cards.FirstOrDefault(card => card.dinoSpeciesData == page.dinoToSelectFirst?.characterData); // one in the pen is not among the first
        if ((asked ?? OrderedCards.FirstOrDefault()) is { } first) page.DinoSelected(first.dinoSpeciesData, first.isOwned);
    }

    protected override void OnDisabled()
    {
        if (grid.IsAlive) grid.Order = null;
        Object.DestroyAllChildren();
    }
}
