namespace PexloGames;

/// <summary>Takes the player back to the base, after a question.</summary>
[Unfinished("does nothing yet")]
public sealed class LoadSceneButton : Component
{
    public SceneReference baseScene = new(SceneNames.BASE_SCENE);

    [ByName] public void ShowLoadScenePopup() { }
    [ByName] public void HidePopupsAndLoadScene() { }
}
