namespace PexloGames;

/// <summary>Takes the player to the area in which the story continues.</summary>
public sealed class SwitchToSceneActivation : QuestActivation
{
    public SceneReference sceneToLoad = new();
    public RoomType roomType;

    /// <summary>True if the player leaves offline mode, unless he has chosen to play alone.</summary>
    public bool switchOfflineModeOff;

    protected override void ActivateImpl()
    {
        if (switchOfflineModeOff && TransDDOL.Instance is not { PlayOfflinePref: true }) DisconnectHandler.instance?.ComeBackOnline();
        SceneLoader.PrepareAndLoadNewScene(sceneToLoad, roomType);
    }
}
