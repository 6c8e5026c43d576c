namespace PexloGames;

/// <summary>
/// Shows what a dinosaur needs for its next evolution. Every press of its button takes the supplies and adds some percent of progress.
/// Missing supplies can be replaced with gems.
/// </summary>
public sealed partial class EvolvePopupUI : Component
{
    const float glitterSeconds = 1.5f;

    public Button evolveButton = null!;
    public EvolvePopUpRecipeShelf evolveRecipeShelf = null!;
    public SpriteProgressBar progressBar = null!;
    public Label charHeaderLabel = null!, evoLevel = null!, variantLabel = null!, evolutionRequiredLevelLabel = null!;
    public Sprite evoLevelSprite = null!;
    public ModelTurntable turntable = null!;
    public EvolveSequence evoSequence = null!;
    public DinoEvolvedEventScriptable dinoEvolvedEventScriptable = null!;
    public ParticleSystem attemptEvolutionEmission = null!;
    public AudioClip? attemptSound;

    /// <summary>Hidden for a fully evolved dinosaur.</summary>
    public SceneObject[] aboutNextStep = [];

    /// <summary>Takes their place, with pictures of its three bodies.</summary>
    public SceneObject? wayToHere;
    public Sprite[] bodies = [];

    public Signal<GemEvolveArgs> OnGemSpendForEvolve { get; } = new();

    public PlayerDino? selectedCharacter { get; private set; }
    public Dino? characterModel { get => field.Alive(); private set; }

    /// <summary>The price of the next step, or null for a fully evolved dinosaur.</summary>
    public EvolutionRequirements? currentEvolutionRequirements { get; private set; }

    /// <summary>True from the press that has done it until the new body stands there.</summary>
    public bool ShowsEvolution { get; private set; }

    public void Initialise(PlayerDino previewCharacter)
    {
        ShowsEvolution = false;
        Unhear(selectedCharacter?.OnLevelChanged, ShowNewLevel);
        selectedCharacter = previewCharacter;
        Hear(previewCharacter.OnLevelChanged, ShowNewLevel);
        int evolution = previewCharacter.CurrentEvolutionLevel;
        currentEvolutionRequirements = previewCharacter.CanEvolve()
            ? previewCharacter.characterData.evolutionRequirements.ElementAtOrDefault(evolution - 1) : null;

        attemptEvolutionEmission.Object.ActiveSelf = false;
        progressBar.SetValue(previewCharacter.CanEvolve() ? previewCharacter.EvolutionPercent / 100f : 1, isImmediate: true);
        evoLevel.text = $"0{evolution}";
        variantLabel.text = DinoTitleUI.VariantAndEvolution(previewCharacter.characterData, evolution);
        foreach (var part in aboutNextStep) part.ActiveSelf = currentEvolutionRequirements is not null;
        wayToHere.Alive()?.ActiveSelf = currentEvolutionRequirements is null;
        foreach (var (before, body) in bodies.Index()) body.sprite = previewCharacter.characterData.GetFigureSprite(before + 1);
        evolveRecipeShelf.Refresh(currentEvolutionRequirements);
        ToggleButton(currentEvolutionRequirements is not null);
        ShowLevel(previewCharacter);
        ShowModel(previewCharacter);
    }

    public void TryToEvolve()
    {
        if (selectedCharacter is not { } dino || currentEvolutionRequirements is not { } step) return;

        if (dino.Level < dino.CurrentLevelCap) Tell.Player(Terms.Say("Requires Level {LEVEL} to Evolve", ("LEVEL", dino.CurrentLevelCap)));
        else if (step.RequirementsMet()) Attempt(dino);
        else OfferGems(dino, step);
        evolveRecipeShelf.Refresh(step);
    }

    /// <summary>
    /// Evolves the dinosaur after the player has paid gems for the missing resources. With useResources, those that he has are taken
    /// as well.
    /// </summary>
    public void EvolveWithGems(PlayerDino dinoToEvolve, bool useResources, SupplyRequirementsDictionary resources)
    {
        if (useResources) Till.TakeWhatIsThere(resources);
        dinoToEvolve.Evolve(1);
        Initialise(dinoToEvolve);
        Glitter();
        After(Wait.RealSeconds(glitterSeconds), () => attemptEvolutionEmission.Stop());
        SoundManager.Instance?.PlayOnce(evoSequence.sound, 1);
        GrowthNews.TellEvolution(dinoToEvolve);
        dinoEvolvedEventScriptable.Invoke(dinoToEvolve);
        OnGemSpendForEvolve.Raise(new(dinoToEvolve, dinoToEvolve.CurrentEvolutionLevel, NeedMoreCurrencyPopup.GemCostForRecipe(resources)));
    }

    public void OnEvolveSequenceFinished()
    {
        if (selectedCharacter is { } dino) Initialise(dino);
    }

    public void Show(Dino dino) => DinoInfoWindow.ShowWindow(dino, DinoInfoTabs.Evolution, isOwned: true);

    protected override void OnStarted() => evolveButton.Clicks.Add(TryToEvolve);

    void Attempt(PlayerDino dino)
    {
        Glitter();
        SoundManager.Instance?.PlayOnce(attemptSound, 1);
        if (!dino.TryToEvolve())
        {
            progressBar.SetValue(dino.EvolutionPercent / 100f, onComplete: () => attemptEvolutionEmission.Stop());
            return;
        }
        GrowthNews.TellEvolution(dino);
        dinoEvolvedEventScriptable.Invoke(dino);
        evolveButton.Enabled = false;
        ShowsEvolution = true;
        progressBar.SetValue(1, onComplete: () =>
        {
            attemptEvolutionEmission.Stop(clear: true);
            if (selectedCharacter != dino) return;

            turntable.Clear();
            evoSequence.DoEvolveSequence(dino, OnEvolveSequenceFinished);
        });
    }

    void Glitter()
    {
        attemptEvolutionEmission.Object.ActiveSelf = true;
        attemptEvolutionEmission.Play();
    }

    /// <summary>Calculates the price for the average number of steps that are still needed.</summary>
    void OfferGems(PlayerDino dino, EvolutionRequirements step)
    {
        var range = step.PercentMinMax;
        int attempts = (int)MathF.Ceiling((100 - dino.EvolutionPercent) / ((range.X + range.Y) * 0.5f));
        var price = step.GetRequirements();
        foreach (var (supply, amount) in step.supplyRequirements) price[supply] = attempts * amount;
        var missing = Till.Missing(price);
        OversightModel.Instance.ShowNeedMoreCurrencyDialog(() => EvolveWithGems(dino, false, missing), () => Initialise(dino), null, 0, "DialogueBody_Evolve",
            showCurrencyParents: true, resources: price);
    }

    /// <summary>An enemy that still bleeds may fall while he reads.</summary>
    void ShowNewLevel(OnLevelChangedData change) => ShowLevel(selectedCharacter!);

    void ShowLevel(PlayerDino dino)
    {
        charHeaderLabel.text = $"{dino.characterData.species}[FFB83D] {Terms.Say("LVL {LEVEL}", ("LEVEL", $"{dino.Level:00}"))}";
        evolveButton.shown = dino.Level < dino.CurrentLevelCap ? ButtonState.Disabled : null; // it only looks disabled: a click explains why
        ShowRequiredLevel(dino);
    }

    /// <summary>Explains why the dinosaur cannot evolve: its level is too low, or it is fully evolved.</summary>
    void ShowRequiredLevel(PlayerDino dino)
    {
        bool isFullGrown = !dino.CanEvolve(), isReady = !isFullGrown && dino.Level == dino.CurrentLevelCap;
        evolutionRequiredLevelLabel.Object.ActiveSelf = evoLevelSprite.Object.ActiveSelf = !isReady;
        evoLevelSprite.sprite = isFullGrown ? "star" : "lock";
        evolutionRequiredLevelLabel.text = Terms.Say(isFullGrown ? "Max evolution" : "Requires Level {LEVEL} to evolve", ("LEVEL", dino.CurrentLevelCap));
    }

    void ToggleButton(bool on)
    {
        foreach (var effect in evolveButton.Object.GetAllBelow<IGraphicEffectSwitch>(alsoInactive: true)) effect.SetActive(!on, isImmediate: true);
        evolveButton.Enabled = on;
        evolveButton.ToggleClickability(on);
    }

    void ShowModel(PlayerDino dino)
    {
        characterModel = DinoSpawner.SpawnUIDisplayDino(dino);
        turntable.SetAsModel(characterModel.Object, dino.characterData.displayModelScale);
        turntable.ResetTurntable();
    }
}
