namespace PexloGames;

/// <summary>Objects of the main scene that live through later loads.</summary>
public static class KeepOverLoadsManager
{
    static readonly PerGame<List<SceneObject>> kept = new(() => []);

    public static void KeepOverLoads(SceneObject thing)
    {
        Scenes.KeepOverLoads(thing);
        if (!kept.Value.Contains(thing)) kept.Value.Add(thing);
    }

    public static void DestroyAll()
    {
        foreach (var thing in kept.Value) Objects.DestroyNow(thing);
        kept.Value.Clear();
    }
}
