/*
 * Recognises the main scene by its name; an object without a scene gives false.
 */
namespace PexloGames;

public static class GameObjectMainViewHelper
{
    const string mainSceneName = "MainScene";

    public static bool IsInMainScene(this SceneObject go) => go.Scene?.Name == mainSceneName;
}
