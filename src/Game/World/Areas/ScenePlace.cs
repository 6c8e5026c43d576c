namespace PexloGames;

/// <summary>A place in an area to which quests refer by name.</summary>
public sealed class ScenePlace : Component
{
    protected override void OnCreated() => ExposedReferenceManager.GetReferenceManagerForKey(Object.Scene!.Path)?.SetReferenceValue(Object.Name, Object);
}
