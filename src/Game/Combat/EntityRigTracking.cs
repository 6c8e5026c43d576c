namespace PexloGames;

/// <summary>Finds named places on a character's body.</summary>
public sealed class EntityRigTracking : Component
{
    /// <summary>The name of the object for each place.</summary>
    public OrderedDictionary<Point, string> trackedTransformNames = [];

    readonly Dictionary<Point, SceneObject?> transformLookup = [];
    bool isInitialized;

    /// <summary>Returns the place, or the character's object if there is none.</summary>
    public SceneObject Get(Point point)
    {
        if (!isInitialized) Initialize();
        if (transformLookup.TryGetValue(point, out var found) && found.Alive() is { } known) return known;

        Debug.LogWarning(transformLookup.ContainsKey(point)
            ? $"Failed to find (${point}) on {Object.Name}"
            : $"{Object.Name} does not have a tracking point Key '{point}'", Object);
        return Object;
    }

    void Initialize()
    {
        isInitialized = true;
        var body = Object.Get<Animator>();
        foreach (var (point, name) in trackedTransformNames)
        {
            if (name == "") return;
            transformLookup[point] = Object.AllBelow(alsoInactive: true)
                .FirstOrDefault(o => o.Name == name && o.GetAbove<Animator>() == body); // whoever sits in the saddle has a mouth of his own
        }
    }
}
