namespace PexloGames;

/// <summary>A button for one of the three evolutions of the selected kind.</summary>
public sealed class DinoIndexEvoButton : Component
{
    static readonly Colour chosen = new(0, 0.996f, 1), resting = new(0.84f, 0.84f, 0.84f);

    public Sprite dinoHeadSprite = null!, border = null!;
    public Label evoLabel = null!;
    public IconEffectGrayscale iconEffectGrayscale = null!;

    /// <summary>From 1 to 3.</summary>
    public int evolutionLevel = 1;

    CharacterData? dino;
    bool isOwned;

    /// <summary>
    /// The button is grey if the player has the kind but not in this evolution. The great swimmer can only be chosen in its last
    /// evolution; a younger one that the player owns is found through the card of its kind.
    /// </summary>
    public void SetDinoToPreview(CharacterData dino)
    {
        this.dino = dino;
        isOwned = HabitatManager.Instance.GetNumberOfInhabitantsMatchingSpeciesAndEvo(dino, evolutionLevel) > 0;
        dinoHeadSprite.sprite = dino.GetPortraitSprite(evolutionLevel);

        bool canBeChosen = dino.species != Species.Mosasaurus || evolutionLevel == 3;
        bool ownsOthers = HabitatManager.Instance.GetNumberOfInhabitantsMatchingSpecies(dino) > 0;
        Object.GetBelow<Button>(alsoInactive: true)?.Enabled = canBeChosen;
        iconEffectGrayscale.SetActive(!canBeChosen || ownsOthers && !isOwned, isImmediate: true);
    }

    public void SetAsSelected()
    {
        border.sprite = "tab_thumb_border_active";
        border.color = chosen;
    }
    public void SetAsDeselected()
    {
        border.sprite = "tab_thumb_border";
        border.color = resting;
    }

    [ByName]
    public void Pressed()
    {
        if (dino is not null) DinoIndexViewParent.instance?.DinoEvoSelected(dino, evolutionLevel, isOwned);
    }

    protected override void OnStarted() => evoLabel.text = $"Evo {evolutionLevel}";
}
