namespace PexloGames;

/// <summary>The map of the present area, with the player on it.</summary>
[Unfinished("there is no map yet")]
public sealed class MapUpdater : Component
{
    public bool showing { get; set; }

    public bool DoesSceneHasMap(string sceneName) => false;
    public void PerformAnimation(bool fast) { }
}
