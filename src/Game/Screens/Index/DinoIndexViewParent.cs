namespace PexloGames;

/// <summary>
/// The dinosaur index: a card for each kind on the left, and the selected one on the right. The cards are created when the page opens
/// and destroyed when it has faded.
/// </summary>
public sealed partial class DinoIndexViewParent : UIParent
{
    static readonly PerGame<DinoIndexViewParent?> live = new(() => null);

    public DinoGrid dinoUIGrid = null!;
    public DinoPreviewer dinoPreviewer = null!;
    public Template dinoCardPrefab = null!;

    public static DinoIndexViewParent? instance => live.Value.Alive();

    /// <summary>The dinosaur that is selected when the page opens.</summary>
    public PlayerDino? dinoToSelectFirst { get; private set; }

    static IReadOnlyList<CharacterData> allDinos => CharacterDataContainer.allDinosList;

    /// <summary>The one that the player's task wants fed or ridden. Otherwise he may give all his food to the one that he rides.</summary>
    static PlayerDino? Wanted => !StoryPlay.GoesOn ? null : OversightModel.Instance?.StoryQuestController.QuestsModel?.GetCurrentUncompletedQuests()
        .Select(static task => task is CharLevelQuest feeding ? feeding.NextToEat : task.MountToShow).FirstOrDefault(static dino => dino is not null);

    public void ShowDinoInIndexView(Dino dinoToShow) => ShowDinoInIndexView(dinoToShow.dinoBlueprint as PlayerDino);

    /// <summary>Opens the page with this dinosaur, or shows it there if the page is open already.</summary>
    public void ShowDinoInIndexView(PlayerDino? dinoToShow)
    {
        if (dinoToShow is not null) Select(dinoToShow);
        else dinoToSelectFirst = null;
        MainSceneUIManager.Instance?.ChangeView(ViewNames.DinoIndex);
    }

    /// <summary>Selects the dinosaur now, or when the page opens.</summary>
    public void Select(PlayerDino dino)
    {
        dinoToSelectFirst = dino;
        if (Showing) DinoSelected(dino.characterData, isOwned: true);
    }

    public void DinoSelected(CharacterData dino, bool isOwned)
    {
        dinoUIGrid.SetCardAsSelected(dino);
        dinoPreviewer.DinoSelected(dino, isOwned);
    }

    public void DinoEvoSelected(CharacterData dino, int evolutionLevel, bool isOwned) => dinoPreviewer.DinoSelected(dino, isOwned, evolutionLevel);

    /// <summary>Updates the card of a kind after the number of the player's dinosaurs has changed.</summary>
    public void RefreshCardForDino(CharacterData data, int numOwnedInhabitants)
    {
        if (dinoUIGrid.Cards.FirstOrDefault(card => card.DisplayDinoCharacterID == data.ID) is not { } card) return;

        card.RefreshOwnedOrUnownedUI(numOwnedInhabitants);
        card.ShowOldest();
        DinoSelected(data, numOwnedInhabitants > 0);
    }

    /// <summary>One that was promised to the player comes as soon as there is room, and he may have made it here. He goes on looking at the same one.</summary>
    public void ShowNewcomers()
    {
        if (PlayerScreen.Instance is { HasPopupWindowWaiting: true }) // it may be about the model on the page
        {
            After(Wait.Until(static () => PlayerScreen.Instance is not { HasPopupWindowWaiting: true }), ShowNewcomers);
            return;
        }
        foreach (var card in dinoUIGrid.Cards)
        {
            int owned = HabitatManager.Instance.GetNumberOfInhabitantsMatchingSpecies(card.dinoSpeciesData);
            if (owned <= card.Owned) continue;

            card.RefreshOwnedOrUnownedUI(owned);
            card.ShowOldest();
            card.SetSelected(card.IsSelected);
            if (!card.IsSelected) continue;

            dinoToSelectFirst = dinoPreviewer.CurrentlyPreviewedDino?.dinoBlueprint as PlayerDino;
            dinoPreviewer.DinoSelected(card.dinoSpeciesData, isOwned: true);
        }
    }

    public void RefreshDinoPreview()
    {
        if (!Showing) return;

        foreach (var card in dinoUIGrid.Cards) card.ShowOldest();
        dinoPreviewer.Refresh();
    }

    /// <summary>The colour of the egg from which the dinosaur hatches.</summary>
    public static Colour GetColorForEggTier(CharacterData characterData, int evolution) =>
        (Objects.First<ShopUI>()?.GetEggIndexBasedOnDino(characterData, evolution) ?? -1) switch
        {
            0 => new(1, 0.33f, 0.06f),
            1 => new(0.81f, 0, 1),
            2 => new(0.1f, 1, 1),
            3 => new(0.02f, 0.9f, 0.42f),
            4 => new(0.66f, 0.66f, 0.66f),
            _ => new(0.5f, 0.5f, 0.5f),
        };

    public override void ShowChildren()
    {
        base.ShowChildren(); // first, because a page that opens again before it has faded loses all its cards
        foreach (var left in dinoUIGrid.Object.GetAllChildren()) Objects.DestroyNow(left);
        dinoToSelectFirst ??= Wanted ?? HabitatManager.Instance.LastOut;
        var first = dinoToSelectFirst?.characterData;
        if (first is not null) AddCard(first);
        foreach (var dino in allDinos)
            if (dino != first) AddCard(dino);
        Start(DinoCard.MakeModels([.. dinoUIGrid.OrderedCards]));
    }

    public override void HideChildren()
    {
        base.HideChildren();
        bool isOnlyCovered = PlayerScreen.IsShowingView(ViewNames.DinoIndex);
        dinoToSelectFirst = isOnlyCovered ? dinoPreviewer.CurrentlyPreviewedDino?.dinoBlueprint as PlayerDino ?? dinoToSelectFirst : null;
    }

    protected override void OnCreated() => live.Value = this;

    void AddCard(CharacterData dino) => Interface.AddChild(dinoUIGrid.Object, dinoCardPrefab).Get<DinoCard>()!.Initialize(dino);
}
