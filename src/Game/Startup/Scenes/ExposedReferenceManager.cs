namespace PexloGames;

/// <summary>The objects of one scene that other scenes and data assets refer to by name. It exists while its scene is loaded.</summary>
public sealed class ExposedReferenceManager : Component
{
    static readonly PerGame<ExposedReferenceManager?> instance = new(() => null);
    static readonly PerGame<Dictionary<string, ExposedReferenceManager>> exposedRefManagers = new(() => []);

    public List<ExposedPropertyTableEntry> propertyTableEntries = [];

    string scenePath = "";

    /// <summary>The table of the area that the player is in.</summary>
    public static ExposedReferenceManager? Instance => instance.Value.Alive();

    /// <summary>Switches to the table of another scene. If there is none, the current one stays.</summary>
    public static void SetInstanceToUse(string key)
    {
        if (GetReferenceManagerForKey(key) is { } table) instance.Value = table;
        else Debug.LogError("No exposed scene reference manager found for scene " + key);
    }

    public static ExposedReferenceManager? GetReferenceManagerForKey(string key) => exposedRefManagers.Value.GetValueOrDefault(key).Alive();

    public static void AddExposedReferenceManager(string key, ExposedReferenceManager manager) => exposedRefManagers.Value[key] = manager;

    public static void RemoveExposedReferenceManager(string key, ExposedReferenceManager manager)
    {
        if (exposedRefManagers.Value.GetValueOrDefault(key) == manager) exposedRefManagers.Value.Remove(key);
    }

    /// <summary>Sets an entry. Null removes an existing entry, or adds one that refers to nothing.</summary>
    public void SetReferenceValue(string name, SceneObject? value)
    {
        if (Entry(name) is not { } entry) propertyTableEntries.Add(new() { propertyName = name, reference = value });
        else if (value is null) propertyTableEntries.Remove(entry);
        else entry.reference = value;
    }

    public SceneObject? GetReferenceValue(string name, out bool isValid)
    {
        var entry = Entry(name);
        isValid = entry is not null;
        return entry?.reference.Alive();
    }

    protected override void OnCreated()
    {
        scenePath = Object.Scene!.Path;
        AddExposedReferenceManager(scenePath, this);
    }

    protected override void OnDestroyed() => RemoveExposedReferenceManager(scenePath, this);

    ExposedPropertyTableEntry? Entry(string name) => propertyTableEntries.Find(entry => entry.propertyName == name);
}
