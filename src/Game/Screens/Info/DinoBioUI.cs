/*
 * Fills the page from a dinosaur's blueprint and spawns a separate display model on the turntable.
 * Setup may be called again for another dinosaur: it moves the listening to the new record and
 * replaces the old model. While the page stays on one record, ShowGrown applies an evolution to
 * the existing model and icon.
 */
namespace PexloGames;

/// <summary>A page with a dinosaur's model, the description of its species and its strength.</summary>
public sealed class DinoBioUI : Component
{
    public Label dinoHeader = null!;
    public Label? dinoDescriptionHeadingLabel, dinoDescriptingSubHeadingLabel, dinoDescriptionLabel;
    public Sprite dinoIconSprite = null!;
    public SpeciesDescriptionDictionarySO speciesDescriptionDictionary = null!;
    public ModelTurntable modelTurnTable = null!;
    public DinoDetailedInfoWidget detailedInfoWidget = null!;

    public Dino? spawnedDino { get => field.Alive(); private set; }

    DinoBlueprint? shown;

    public void Setup(Dino dino)
    {
        if (dino.dinoBlueprint is not { } record) return;

        // Must come before shown is replaced, or the page would go on reacting to the previous
        // dinosaur; on the first call shown is still null.
        Unhear(shown?.OnEvolutionChanged, ShowGrown);
        shown = record;
        Hear(record.OnEvolutionChanged, ShowGrown);
        SetUpDescription(dino.characterData);
        if (spawnedDino is { } before) Objects.Destroy(before.Object);
        spawnedDino = DinoSpawner.SpawnUIDisplayDino(record, modelTurnTable.Object);
        // Multiplies the scale of a freshly spawned model, so repeated calls do not add up.
        spawnedDino.Object.LocalScale *= dino.characterData.displayModelScale;
        ShownDinoAnimations.Enliven(spawnedDino);
        modelTurnTable.ResetTurntable();
        dinoIconSprite.sprite = dino.characterData.GetPortraitSprite(record.CurrentEvolutionLevel);
        dinoHeader.text = dino.characterData.Name;
        if (dino.battleEntity is { } fighter) detailedInfoWidget.Setup(fighter);
    }

    public void SetUpDescription(CharacterData charData)
    {
        // A species without an entry leaves the labels as they were.
        if (speciesDescriptionDictionary.GetValue(charData.species) is not { } description) return;

        Write(dinoDescriptionHeadingLabel, description.headingTerm);
        Write(dinoDescriptingSubHeadingLabel, description.subHeadingTerm);
        Write(dinoDescriptionLabel, description.descriptionTerm);
    }

    /// <summary>It may evolve on the next page.</summary>
    void ShowGrown(OnEvolutionChangedData change)
    {
        spawnedDino?.ToggleEvolutionGeometry(change);
        dinoIconSprite.sprite = shown!.characterData.GetPortraitSprite(change.NewEvolution);
    }

    static void Write(Label? label, string term)
    {
        if (label.Alive() is { } alive) DynamicLocalizedUILabel.On(alive).SetTextFromTerm(term);
    }
}
