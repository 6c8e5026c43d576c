namespace PexloGames;

/// <summary>Takes the player back to the base, after a question.</summary>
public sealed class LoadSceneButton : Component
{
    public SceneReference baseScene = new(SceneNames.BASE_SCENE);

    [ByName]
    public void ShowLoadScenePopup() =>
        Confirmation.Ask("Go Back to Base?", "Are you sure you want to return to the base?", HidePopupsAndLoadScene);

    [ByName]
    public void HidePopupsAndLoadScene()
    {
        MainSceneUIManager.Instance?.ClearAllPopups();
        SceneLoader.PrepareAndLoadNewScene(baseScene, RoomType.Normal);
    }
}
