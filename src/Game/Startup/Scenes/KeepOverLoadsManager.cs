namespace PexloGames;

/// <summary>Keeps objects of the main scene alive when other scenes are loaded.</summary>
public static partial class KeepOverLoadsManager
{
    static readonly PerGame<List<SceneObject>> kept = new(() => []);

    public static void KeepOverLoads(SceneObject thing)
    {
        Scenes.KeepOverLoads(thing);
        if (!kept.Value.Contains(thing)) kept.Value.Add(thing);
    }
}
