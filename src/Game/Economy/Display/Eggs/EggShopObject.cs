using System.Globalization;

namespace PexloGames;

/// <summary>An egg in the shop: its model, its price, and a preview that shows the possible dinosaurs in turn.</summary>
public sealed partial class EggShopObject : ShopObject
{
    /// <summary>
    /// Frames before the hatching starts, and before its button for another egg works, which must not buy until the last egg has begun
    /// to hatch.
    /// </summary>
    const int framesToBuyAgain = 5, framesToHatch = 1;

    public Template eggPrefab = null!;
    public SceneObject eggSpawnPosition = null!;

    public SceneObject previewDinoSpawnPos = null!;

    /// <summary>Seconds for each dinosaur of the preview, in real time because the shop may pause the game.</summary>
    public float previewDinoDuration = 5;
    public float previewScale = 14;
    public DynamicLocalizedUILabel dinoNameLabel = null!, habitatLabel = null!;
    public Label evoLevelLabel = null!;
    public Sprite saddleSprite = null!, habitatSprite = null!;
    public EggSpeciesPreviewIcon[] speciesPreviewIcons = [];
    public Button? infoButton;
    public Supply gemSupply = null!;

    Egg? egg;
    EggStore eggStore = null!;
    SceneObject? eggInstance;
    Dino? currentPreviewDino;
    List<DinoSpeciesHatchData> speciesHatchDataList = [];
    int currentSpeciesIndex = -1, initialPreviewDinoEvo;
    CharacterData? dinoToInitiallyPreview;
    Routine? previewDinoCoroutine;

    /// <summary>True if the player has enough gems for it.</summary>
    public bool IsInReach => gemSupply.Amount >= egg!.gemCost;

    /// <summary>Nobody hatches who would only have a place in the pen, from which he runs away.</summary>
    public static bool HasHome(CharacterData dino) => HabitatManager.Instance.RoomFor(dino) >= Room.ToMake;

    public void Setup(Egg egg, EggStore eggStore)
    {
        this.egg = egg;
        this.eggStore = eggStore;
        itemName.SetTextFromTerm(egg.displayName);
        cost.SetText(Terms.Number(egg.gemCost));
        var species = egg.GetDinoSpeciesHatchData();
        speciesHatchDataList = [.. species.Values];
        foreach (var icon in speciesPreviewIcons) icon.available &= species.ContainsKey(icon.species);
        if (Object.IsActive) RestartPreview();
    }

    /// <summary>Begins the preview with this kind and evolution. The other dinosaurs follow.</summary>
    public void SetDinoToInitiallyPreview(CharacterData data, int evo)
    {
        dinoToInitiallyPreview = data;
        initialPreviewDinoEvo = evo;
        if (speciesHatchDataList.FindIndex(species => species.dinoCharacters.Contains(data)) is >= 0 and var index) currentSpeciesIndex = index;
        if (Object.IsActive) RestartPreview();
    }

    /// <summary>Stops the preview. Called when the shop closes.</summary>
    public void DestroyDinoPreview()
    {
        Objects.Destroy(currentPreviewDino.Alive()?.Object);
        eggSpawnPosition.DestroyAllChildren();
        foreach (var sparks in Object.GetAllBelow<ParticleSystem>()) sparks.Stop(clear: true); // or they would fly around nothing
        StopAll();
    }

    [ByName]
    public void ShowInfo()
    {
        var chances = eggStore.ShowEggChancesPanel();
        chances.Show();
        chances.DisplayChancesForEgg(egg!);
    }

    /// <summary>
    /// Pays for the egg, chooses the dinosaur and puts it into a habitat, all in one saved step. Only then does the hatching play, so
    /// closing the game loses nothing.
    /// </summary>
    [ByName]
    public void BuyEgg()
    {
        if (egg is not null && CanBuy(egg)) Confirmation.AskIfDear(gemSupply, egg.gemCost, () => Buy(egg));
    }

    void Buy(Egg egg)
    {
        CharacterData hatched = null!;
        Dino dino = null!;
        int evolution = 0;
        bool isPaid = Till.Pay(gemSupply, egg.gemCost, () =>
        {
            SoundManager.Instance?.PlaySpendGems();
            hatched = egg.Hatch(out evolution, HasHome);
            eggStore.lastHatchedDino = dino = DinoPurchaseHandler.UnlockAndAddDino(hatched, evolution);
        });
        if (!isPaid) return;

        MainSceneUIManager.Instance?.ChangeView(ViewNames.HatchEggView);

        var show = eggStore.eggHatchSequence;
        show.showDinoInHabitatButton.Clicks.Set(eggStore.ShowNewDinoInHabitat);
        show.Initialize(dino, egg, evolution);
        show.PerformActionAfterFrames(AddBuyAgainEggSubscriptions, framesToBuyAgain);
        show.PerformActionAfterFrames(() => show.Hatch(hatched, evolution), framesToHatch);

        AnalyticsEventLogger.LogEggPurchase(egg.displayName, egg.gemCost);
        SocialNetworkAppEventLogger.LogEggPurchase(egg.displayName, egg.gemCost);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (previewDinoCoroutine is not null) return;

        previewDinoCoroutine = Start(PreviewDinoCoroutine());
    }

    protected override void OnStarted()
    {
        if (infoButton.Alive() is { } info) info.Clicks.Add(ShowInfo);
        else Debug.LogError("Info button not assigned on " + Object.Name);
        buyButton.Alive()?.Clicks.Add(BuyEgg);
    }

    protected override void OnDisabled()
    {
        Stop(previewDinoCoroutine);
        previewDinoCoroutine = null;
    }

    /// <summary>Checks gems, and room for somebody who may hatch, and tells the player what is missing.</summary>
    bool CanBuy(Egg egg)
    {
        var homeless = egg.dinoChances.Any(static one => one.Value > 0 && HasHome(one.Key)) ? null : egg.dinoChances.Keys.First();
        string? reason = gemSupply.Amount < egg.gemCost ? "Not enough gems!"
            : homeless is null ? null : Terms.Say("A {DINO} might hatch, and no habitat has room for it", ("DINO", Terms.Say(homeless.Name)));
        if (reason is not null) OversightModel.Instance.ShowInfo(reason);
        return reason is null;
    }

    void AddBuyAgainEggSubscriptions()
    {
        var again = eggStore.eggHatchSequence.buyAgainButton.Clicks;
        again.Set(BuyEgg);
        again.Add(MakeSureEggHatchSequenceIsActive);
    }

    void MakeSureEggHatchSequenceIsActive() => eggStore.eggHatchSequence.Object.ActiveSelf = true;

    void SpawnEggModel()
    {
        if (eggInstance.Alive() is not null) return;

        eggInstance = Objects.Copy(eggPrefab, eggSpawnPosition.Position, eggSpawnPosition.Rotation, eggSpawnPosition);
        eggInstance.LocalScale = Vector3.One;
        eggInstance.SetLayer((int)Layers.Widgets, true);
    }

    void RestartPreview()
    {
        Stop(previewDinoCoroutine);
        previewDinoCoroutine = Start(PreviewDinoCoroutine());
    }

    IEnumerator<Wait> PreviewDinoCoroutine()
    {
        // Each model has a frame of its own, because several in one frame would delay the page.
        for (int before = 2 * Object.SiblingIndex; before > 0; before--) yield return Wait.NextFrame;
        SpawnEggModel();
        yield return Wait.NextFrame;
        for (bool isFirst = true; egg is not null; isFirst = false)
        {
            PreviewNext(egg, isFirst);
            yield return Wait.RealSeconds(previewDinoDuration);
        }
    }

    /// <summary>Shows what can hatch now, one species after the other. While nobody could live anywhere, all take turns.</summary>
    void PreviewNext(Egg egg, bool isFirst)
    {
        var now = egg.ChancesNow(HasHome);
        if (!isFirst) TurnToNextSpecies();
        if (currentSpeciesIndex == -1) currentSpeciesIndex = Chance.Range(0, speciesHatchDataList.Count);
        while (dinoToInitiallyPreview is null && !speciesHatchDataList[currentSpeciesIndex].dinoCharacters.Exists(CanHatch)) TurnToNextSpecies();

        var kinds = speciesHatchDataList[currentSpeciesIndex].dinoCharacters.FindAll(CanHatch);
        var dino = dinoToInitiallyPreview ?? kinds[Chance.Range(0, kinds.Count)];
        var evolutions = egg.GetPossibleEvolutionsForDino(dino);
        if (evolutions.Exists(evolution => now.ContainsKey((dino, evolution)))) evolutions.RemoveAll(evolution => !now.ContainsKey((dino, evolution)));
        foreach (var icon in speciesPreviewIcons) icon.CanHatch = now.Count == 0 || now.Keys.Any(one => one.Dino.species == icon.species);
        if (evolutions.Count == 0) Debug.LogError($"No evolution probabilities found for {dino.AssetName} in {egg.displayName}");
        else SpawnDinoPreview(dino, dinoToInitiallyPreview is null ? evolutions[Chance.Range(0, evolutions.Count)] : initialPreviewDinoEvo);
        dinoToInitiallyPreview = null;

        bool CanHatch(CharacterData kind) => now.Count == 0 || now.Keys.Any(one => one.Dino == kind);
    }

    void TurnToNextSpecies() => currentSpeciesIndex = EaseMath.Wrapped(currentSpeciesIndex, 0, speciesHatchDataList.Count);

    void SpawnDinoPreview(CharacterData dino, int evoLevel)
    {
        Objects.Destroy(currentPreviewDino.Alive()?.Object);
        var blueprint = DinoBlueprint.CreateDinoBlueprint(dino, 1, evoLevel, -1, storyAIDino: false);
        currentPreviewDino = DinoSpawner.SpawnOnPage(blueprint, previewDinoSpawnPos, DinoSpawner.LooksLeft, previewScale);
        dinoNameLabel.SetTextFromTerm(dino.Name);
        evoLevelLabel.text = string.Create(CultureInfo.InvariantCulture, $"0{evoLevel}");
        foreach (var icon in speciesPreviewIcons) icon.UpdateSpriteState(dino.species);
        SetSaddleAndHabitatUI(dino);
    }

    void SetSaddleAndHabitatUI(CharacterData data)
    {
        if (CraftingData.Instance is not { } crafting) return;

        if (crafting.CraftingResourcesAndCraftables.GetCorrectSaddle(data.species) is { } saddle) saddleSprite.sprite = saddle.SpriteName;
        var home = data.GetHabitatForChar();
        habitatLabel.SetTextFromTerm($"Habitat {home.ToString().ToUpperInvariant()}");
        if (crafting.Recipes.GetHabitatRecipe(home) is { } recipe) habitatSprite.sprite = crafting.Recipes.GetRecipeSpriteName(recipe);
    }
}
