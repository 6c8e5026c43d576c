namespace PexloGames;

/// <summary>Hangs over a dinosaur that has something for the player.</summary>
public sealed class CollectDataOverlay : Component
{
    const float fadeSeconds = 0.1f, secondsToLeave = 2;

    public Panel panel = null!;
    public Button button = null!;

    HabitatSupplyGenerator habitatDataGenerator = null!;
    Dino? dino { get => field.Alive(); set; }

    public void Initialise(HabitatSupplyGenerator dataGenerator, Dino dino) => (habitatDataGenerator, this.dino) = (dataGenerator, dino);

    protected override void OnStarted() => button.Clicks.AddOnce(CollectData);

    /// <summary>The habitat was sold; in the pen nobody brings anything forth.</summary>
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
