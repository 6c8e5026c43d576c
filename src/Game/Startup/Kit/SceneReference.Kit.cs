/*
 * Loads the scene at ScenePath through Scenes.Load, or through Scenes.LoadNow if isAsync is false.
 */
namespace PexloGames;

public partial record SceneReference
{
    public SceneLoad LoadScene(LoadMode mode, bool isAsync = true) => isAsync ? Scenes.Load(ScenePath, mode) : Scenes.LoadNow(ScenePath, mode);
}
