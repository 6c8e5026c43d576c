namespace PexloGames;

/// <summary>A place in an area that quests know by its name.</summary>
public sealed class ScenePlace : Component
{
    protected override void OnCreated() => ExposedReferenceManager.GetReferenceManagerForKey(Object.Scene!.Path)?.SetReferenceValue(Object.Name, Object);
}
