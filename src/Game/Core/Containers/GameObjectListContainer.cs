/*
 * Wraps a list of scene objects in a content record, empty until filled.
 */
namespace PexloGames;

[ContentRecord]
public sealed class GameObjectListContainer
{
    public List<SceneObject> gameObjects = [];
}
