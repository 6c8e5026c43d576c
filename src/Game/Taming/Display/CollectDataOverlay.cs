namespace PexloGames;

/// <summary>The button over a dinosaur whose research data can be collected.</summary>
public sealed class CollectDataOverlay : Component
{
    const string prefabName = "UI-CollectDataButtonOverlay";
    const float fadeSeconds = 0.1f, secondsToLeave = 2;

    public Panel panel = null!;
    public Button button = null!;

    HabitatSupplyGenerator habitatDataGenerator = null!;
    Dino? dino { get => field.Alive(); set; }

    /// <summary>Returns false if it cannot show there now.</summary>
    public static bool ShowOver(Dino dino, HabitatSupplyGenerator generator)
    {
        if (MainSceneUIManager.Instance?.uiOverlayDisplayer is not { } displayer) return false;
        if (NonBundledReferenceManager.Instance?.objectReferenceDictionary.GetValueOrDefault(prefabName) is not { } prefab) return false;

        displayer.SpawnUIOverlayForTransform(dino.contextWheelNode.Alive() ?? dino.Object, prefab, null, 0).Object.Get<CollectDataOverlay>()!.Initialise(generator, dino);
        return true;
    }

    public void Initialise(HabitatSupplyGenerator dataGenerator, Dino dino)
    {
        habitatDataGenerator = dataGenerator;
        this.dino = dino;
    }

    protected override void OnStarted() => button.Clicks.AddOnce(CollectData);

    /// <summary>The habitat may have been sold. Dinosaurs in the holding pen produce nothing.</summary>
    protected override void Tick()
    {
        if (habitatDataGenerator.Alive() is null) Objects.Destroy(Object);
    }

    void CollectData()
    {
        if (dino is { } giver) habitatDataGenerator.CollectData(giver);
        panel.DoWidgetTweenAlpha(0, fadeSeconds);
        Objects.Destroy(Object, secondsToLeave);
    }
}
