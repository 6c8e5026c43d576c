namespace PexloGames;

/// <summary>A button that asks the player and then takes him back to the base.</summary>
public sealed class LoadSceneButton : Component
{
    public SceneReference baseScene = new(SceneNames.BASE_SCENE);

    [ByName]
    public void ShowLoadScenePopup() => Confirmation.AskToGoHome(HidePopupsAndLoadScene);

    [ByName]
    public void HidePopupsAndLoadScene()
    {
        PlayerScreen.Instance?.ClearAllPopups();
        SceneLoader.PrepareAndLoadNewScene(baseScene, RoomType.Normal);
    }
}
