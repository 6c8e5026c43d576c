namespace PexloGames;

/// <summary>A gate to another area, to be tapped or walked through.</summary>
[Unfinished("leads nowhere yet")]
public sealed class ChangeSceneGate : Component
{
    public SceneReference[] scenesToLoad = [];
    public RoomType roomType;

    [ByName] public void OnInteraction() { }
    [ByName] public void LoadSceneInstantly() { }
}
