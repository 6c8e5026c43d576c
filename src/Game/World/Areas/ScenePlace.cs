namespace PexloGames;

/// <summary>A place on the ground of an area that quests know by its name.</summary>
public sealed class ScenePlace : Component
{
    protected override void OnCreated() => ExposedReferenceManager.GetReferenceManagerForKey(Object.Scene!.Path)?.SetReferenceValue(Object.Name, Object);

    /// <summary>Nobody has to write down how high the land is.</summary>
    protected override void OnStarted()
    {
        var place = Object.Position;
        foreach (var land in Terrain.All)
            if (land.Object.Scene == Object.Scene) Object.Position = place with { Y = land.Object.Position.Y + land.HeightAt(place) };
    }
}
