namespace PexloGames;

/// <summary>
/// The dinosaurs of a habitat bring forth something that the player can use, each at its own pace and wherever he is. After ten
/// minutes he may collect it.
/// </summary>
public sealed class HabitatSupplyGenerator : Component
{
    const float REFRESH_DATA_INTERVAL = 10, DEFAULT_DATA_PER_INTERVAL = 1, MAX_DATA_COLLECT_INTERVAL = 720, secondsAtFirst = 2;
    const string LAST_DATA_COLLECT_TIME_SUFFIX = "_LastDataCollection", overlayName = "UI-CollectDataButtonOverlay";

    public CraftableItem supplyToGenerate = null!;
    public Habitat habitat = null!;

    /// <summary>Dinosaurs whose supply can be collected.</summary>
    readonly HashSet<Dino> waiting = [];

    /// <summary>The research data of so many minutes. The rate is for ten minutes, and there is a most.</summary>
    public static int AmountAfter(double minutes, float rate)
    {
        if (rate <= 0) rate = DEFAULT_DATA_PER_INTERVAL;
        int most = (int)(rate * (MAX_DATA_COLLECT_INTERVAL / REFRESH_DATA_INTERVAL));
        return Math.Max(1, (int)Math.Min(minutes / REFRESH_DATA_INTERVAL * rate, most));
    }

    public void CollectData(Dino dino)
    {
        if (PreferencesUtility.GetDateTime(KeyOf(dino)) is { } last)
        {
            int amount = AmountAfter((TimeProvider.Now - last).TotalMinutes, dino.characterData.DataGeneratedPerInterval);
            Debug.Log($"Collecting {amount} data.");
            ResourceCollectionEmitter.SpawnCounter(supplyToGenerate, amount, dino.Object);
            CraftingData.Instance?.CraftingResourcesAndCraftables.AddAmount(supplyToGenerate.Craftable, amount);
        }
        SaveLastDataCollection(dino);
        waiting.Remove(dino);
    }

    /// <summary>Collects from every dinosaur here, also from those that show no sign yet.</summary>
    [ByName]
    public void CollectDataForAllDinos()
    {
        foreach (var dino in habitat.Dinos) CollectData(dino);
    }

    protected override void OnEnabled() => Start(DelayedUpdate());
    protected override void OnDisabled() => StopAll();
    protected override void OnStarted() => habitat.OnDinoRemoved += OnDinoRemoved;
    protected override void OnDestroyed() => habitat.OnDinoRemoved -= OnDinoRemoved;

    static string KeyOf(Dino dino) => dino.dinoBlueprint!.SAVELOAD_PREFIX + LAST_DATA_COLLECT_TIME_SUFFIX;

    static void SaveLastDataCollection(Dino dino) => PreferencesUtility.SaveDateTime(KeyOf(dino), TimeProvider.Now);

    IEnumerator<Wait> DelayedUpdate()
    {
        yield return Wait.Seconds(secondsAtFirst);
        while (true)
        {
            waiting.RemoveWhere(dino => !dino.IsAlive); // out for a ride
            foreach (var dino in habitat.Dinos)
                if (!waiting.Contains(dino)) Check(dino);
            yield return Wait.Seconds(REFRESH_DATA_INTERVAL);
        }
    }

    /// <summary>The first look starts its clock, and so does one that went back.</summary>
    void Check(Dino dino)
    {
        double minutes = PreferencesUtility.GetDateTime(KeyOf(dino)) is { } last ? (TimeProvider.Now - last).TotalMinutes : -1;
        if (minutes < 0) SaveLastDataCollection(dino);
        if (minutes <= REFRESH_DATA_INTERVAL || MainSceneUIManager.Instance?.uiOverlayDisplayer is not { } displayer) return;
        if (NonBundledReferenceManager.Instance?.objectReferenceDictionary.GetValueOrDefault(overlayName) is not { } prefab) return;

        displayer.SpawnUIOverlayForTransform(dino.contextWheelNode.Alive() ?? dino.Object, prefab, null, 0).Object.Get<CollectDataOverlay>()!.Initialise(this, dino);
        waiting.Add(dino);
    }

    /// <summary>A sold dinosaur gathers nothing more.</summary>
    void OnDinoRemoved(Dino dino)
    {
        waiting.Remove(dino);
        PreferencesUtility.ClearDateTimePref(KeyOf(dino));
    }
}
