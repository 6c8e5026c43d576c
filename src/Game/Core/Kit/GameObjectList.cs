namespace PexloGames;

/// <summary>A list of objects that parts of a scene share.</summary>
public sealed class GameObjectList : RuntimeSet<SceneObject>
{
    public List<SceneObject> gameObjects => items;
}
