namespace PexloGames;

/// <summary>Takes the player back to the base, after a question.</summary>
public sealed class LoadSceneButton : Component
{
    public SceneReference baseScene = new(SceneNames.BASE_SCENE);

    [ByName]
    public void ShowLoadScenePopup() => Confirmation.AskToGoHome(HidePopupsAndLoadScene);

    [ByName]
    public void HidePopupsAndLoadScene()
    {
        MainSceneUIManager.Instance?.ClearAllPopups();
        SceneLoader.PrepareAndLoadNewScene(baseScene, RoomType.Normal);
    }
}
