namespace PexloGames;

/// <summary>A card with a model of a dinosaur. It stands for a kind in the dinosaur index, or for one of the player's own dinosaurs.</summary>
public sealed partial class DinoCard : Component
{
    static readonly Colour restingBorder = new(0.47f, 0.47f, 0.47f);

    public Sprite borderSprite = null!, backgroundSprite = null!;
    public Label dinosaurName = null!, quantityLabel = null!;
    public SceneObject? ownedBadge, equippedLabel, lockSprite, crownIcon;
    public Label? levelText, evoText;

    /// <summary>How much health one of the player's own has.</summary>
    public Sprite? healthFill;

    /// <summary>The parent of the model, which is clipped to it.</summary>
    public SceneObject dinoClippingPanel = null!;
    public Colour originalBorderColour = Colour.White;
    public float scale = 18;

    public Vector3 defaultLocalSpawnPosition = new(0, 0, -180), brontoLocalSpawnPosition = new(-23, -5.5f, -180);
    public Vector3 highFrameDinoLocalSpawnPosition = new(0, -33, -180), mosasaurLocalSpawnPosition = new(0, -40, -180);

    DinoBlueprint? record;
    Vector3 place;

    public CharacterData dinoSpeciesData { get; private set; } = null!;

    /// <summary>The model. It is created when somebody asks for it.</summary>
    public Dino DisplayDino => model ??= Spawn(record!);

    Dino? model { get => field.Alive(); set; }

    /// <summary>The dinosaur, if the card stands for one of the player's own.</summary>
    public PlayerDino? CorrespondingHabitatDino { get; private set; }
    public bool isPreviewingRideableDino { get; private set; }
    public bool IsSelected { get; private set; }

    /// <summary>How many of the kind the player has, as the card says.</summary>
    public int Owned { get; private set; }
    public bool isOwned { get; private set; }

    public int DisplayDinoCharacterID => dinoSpeciesData.ID;
    public string DisplayDinoName => dinoSpeciesData.Name;

    /// <summary>Creates the models of a page in this order, each in a frame of its own, because all at once would delay the page.</summary>
    public static IEnumerator<Wait> MakeModels(DinoCard[] cards)
    {
        foreach (var card in cards)
        {
            yield return Wait.NextFrame;
            if (card.IsAlive) _ = card.DisplayDino;
        }
    }

    /// <summary>Sets the card up for a kind. It shows the highest evolution that the player has, or the last one if he has none.</summary>
    public void Initialize(CharacterData characterData)
    {
        dinoSpeciesData = characterData;
        int owned = HabitatManager.Instance.GetNumberOfInhabitantsMatchingSpecies(characterData);
        SetRecord(OldestOf(characterData, owned), characterData.species switch
        {
            Species.Brontosaurus => brontoLocalSpawnPosition,
            Species.Mosasaurus => mosasaurLocalSpawnPosition,
            _ => defaultLocalSpawnPosition,
        });
        RefreshOwnedOrUnownedUI(owned);
        Dress();
    }

    /// <summary>Sets the card up for one of the player's own dinosaurs.</summary>
    public void Initialize(PlayerDino dino)
    {
        isPreviewingRideableDino = isOwned = true;
        CorrespondingHabitatDino = dino;
        dinoSpeciesData = dino.characterData;
        SetRecord(dino, dino.characterData.species switch
        {
            Species.Brontosaurus => brontoLocalSpawnPosition,
            Species.Velociraptor or Species.Tyrannosaurus or Species.Spinosaurus => highFrameDinoLocalSpawnPosition,
            Species.Mosasaurus => mosasaurLocalSpawnPosition,
            _ => defaultLocalSpawnPosition,
        });
        Show(ownedBadge, false);
        Write(levelText, Terms.Say("LVL {LEVEL}", ("LEVEL", dino.Level)));
        Write(evoText, $"EVO {dino.CurrentEvolutionLevel}");
        healthFill.Alive()?.fillAmount = dino.HealthAsPercent;
        Dress();
    }

    /// <summary>For a kind of which one may have evolved.</summary>
    public void ShowOldest()
    {
        var oldest = OldestOf(dinoSpeciesData, HabitatManager.Instance.GetNumberOfInhabitantsMatchingSpecies(dinoSpeciesData));
        if (oldest.CurrentEvolutionLevel == record!.CurrentEvolutionLevel) return;

        Objects.Destroy(model?.Object);
        model = null;
        record = oldest;
        Dress();
        _ = DisplayDino;
    }

    public void RefreshOwnedOrUnownedUI(int numMatchingInhabitants)
    {
        Owned = numMatchingInhabitants;
        isOwned = numMatchingInhabitants > 0;
        quantityLabel.Object.ActiveSelf = isOwned;
        if (isOwned) quantityLabel.text = "x" + Terms.Number(numMatchingInhabitants);
        Show(ownedBadge, isOwned);
        Show(lockSprite, !isOwned && PenManager.Instance?.Holds(dinoSpeciesData) != true);
    }

    /// <summary>Selects the card. Only the model of the selected card is animated.</summary>
    public void SetSelected(bool isChosen)
    {
        IsSelected = isChosen;
        model?.animator.Enabled = isChosen;
        if (isChosen) SetAsSelected();
        else SetAsDeselected();
    }

    public void SetAsSelected()
    {
        borderSprite.sprite = isPreviewingRideableDino ? "card_dino_border_equipped" : "card_dino_border_active";
        borderSprite.color = originalBorderColour;
        dinosaurName.Colour = isPreviewingRideableDino ? Colour.White : Colour.Black;
        Show(equippedLabel, isPreviewingRideableDino);
        if (isPreviewingRideableDino || isOwned) quantityLabel.Object.ActiveSelf = true;
    }

    public void SetAsDeselected()
    {
        borderSprite.sprite = "card_dino_border";
        borderSprite.color = restingBorder;
        dinosaurName.Colour = Colour.White;
        Show(equippedLabel, false);
        quantityLabel.Object.ActiveSelf = false;
    }

    [ByName]
    public void Pressed()
    {
        if (!isPreviewingRideableDino) DinoIndexViewParent.instance?.DinoSelected(dinoSpeciesData, isOwned);
        else if (PlayerScreen.IsShowingView(ViewNames.Multiplayer)) MultiplayerUI.Instance?.DinoSelected(this);
        else if (PlayerScreen.IsShowingView(ViewNames.Story)) StoryUI.instance?.DinoSelected(this);
    }

    static DinoBlueprint OldestOf(CharacterData kind, int owned)
    {
        int evolution = owned == 0 ? 3 : HabitatManager.Instance.GetHighestOwnedEvoForSpecies(kind);
        return DinoBlueprint.CreateDinoBlueprint(kind, 10 * evolution, evolution, -1, storyAIDino: false);
    }

    void SetRecord(DinoBlueprint blueprint, Vector3 modelPlace)
    {
        record = blueprint;
        place = modelPlace;
        Object.Name += " " + dinoSpeciesData.AssetName;
        dinosaurName.text = DisplayDinoName.ToUpperInvariant();
    }

    Dino Spawn(DinoBlueprint blueprint)
    {
        var dino = DinoSpawner.SpawnUIDisplayDino(blueprint, dinoClippingPanel, place, Turn.Yaw(DinoSpawner.LooksLeft), disableAudioSource: true,
            keepBattleEntity: true);
        dino.Object.LocalScale = new(dinoSpeciesData.displayModelScale * scale);
        dino.animator.Enabled = IsSelected;
        return dino;
    }

    /// <summary>
    /// Sets the background to the colour of the dinosaur's egg, and shows a crown for premium kinds and for those that the player has
    /// in their last evolution.
    /// </summary>
    void Dress()
    {
        backgroundSprite.color = DinoIndexViewParent.GetColorForEggTier(dinoSpeciesData, record!.CurrentEvolutionLevel);
        Show(crownIcon, dinoSpeciesData.IsPremium || isOwned && HabitatManager.Instance.GetNumberOfInhabitantsMatchingSpeciesAndEvo(dinoSpeciesData, 3) > 0);
    }

    static void Write(Label? label, string text)
    {
        if (label.Alive() is not { } alive) return;

        alive.text = text;
        alive.Object.ActiveSelf = true;
    }

    static void Show(SceneObject? part, bool on) => part.Alive()?.ActiveSelf = on;
}
