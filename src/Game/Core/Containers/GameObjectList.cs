namespace PexloGames;

/// <summary>Objects that parts of the scene share.</summary>
public sealed class GameObjectList : RuntimeSet<SceneObject>
{
    public List<SceneObject> gameObjects => items;
}
