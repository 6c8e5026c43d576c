namespace PexloGames;

/// <summary>
/// Lets the dinosaurs of a habitat produce research data, even while the player is away. A button over the dinosaur shows when there
/// is some to collect.
/// </summary>
public sealed partial class HabitatSupplyGenerator : Component
{
    const float REFRESH_DATA_INTERVAL = 10, DEFAULT_DATA_PER_INTERVAL = 1, MAX_DATA_COLLECT_INTERVAL = 720, secondsAtFirst = 2;
    const string LAST_DATA_COLLECT_TIME_SUFFIX = "_LastDataCollection";

    public CraftableItem supplyToGenerate = null!;
    public Habitat habitat = null!;

    /// <summary>Dinosaurs that show the button.</summary>
    readonly HashSet<Dino> waiting = [];

    /// <summary>The data after a number of minutes. The rate counts for ten minutes, and after twelve hours nothing is added.</summary>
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

    protected override void OnEnabled() => Start(DelayedUpdate());
    protected override void OnDisabled() => StopAll();
    protected override void OnStarted() => Hear(habitat.OnDinoRemoved, OnDinoRemoved);

    static string KeyOf(Dino dino) => dino.dinoBlueprint!.SAVELOAD_PREFIX + LAST_DATA_COLLECT_TIME_SUFFIX;

    static void SaveLastDataCollection(Dino dino) => PreferencesUtility.SaveDateTime(KeyOf(dino), TimeProvider.Now);

    IEnumerator<Wait> DelayedUpdate()
    {
        yield return Wait.Seconds(secondsAtFirst);
        while (true)
        {
            waiting.RemoveWhere(dino => !dino.IsAlive); // a dinosaur that went outside lost its body
            foreach (var dino in habitat.Dinos)
                if (!waiting.Contains(dino)) Check(dino);
            yield return Wait.Seconds(REFRESH_DATA_INTERVAL);
        }
    }

    /// <summary>Shows the button if there is something to collect. The time starts with the first check, or again if it lies in the future.</summary>
    void Check(Dino dino)
    {
        double minutes = PreferencesUtility.GetDateTime(KeyOf(dino)) is { } last ? (TimeProvider.Now - last).TotalMinutes : -1;
        if (minutes < 0) SaveLastDataCollection(dino);
        if (minutes > REFRESH_DATA_INTERVAL && CollectDataOverlay.ShowOver(dino, this)) waiting.Add(dino);
    }

    /// <summary>A dinosaur that was sold produces nothing.</summary>
    void OnDinoRemoved(Dino dino)
    {
        waiting.Remove(dino);
        PreferencesUtility.ClearDateTimePref(KeyOf(dino));
    }
}
