namespace PexloGames;

/// <summary>Normal play. On entering, it loads the first area.</summary>
public sealed class NormalState : GameState
{
    public SceneReference baseScene = new(SceneNames.BASE_SCENE);
    public MainSceneMusicController mainSceneMusicController = null!;
    public AmbientSoundManager ambientSoundManager = null!;

    public Signal NormalStateInitiated { get; } = new();

    public override void StartState()
    {
        mainSceneMusicController.Enabled = true;
        ambientSoundManager.Enabled = true;
        EnvironmentSceneChanger.instance!.ChangeToScene(FirstArea, NetworkRoomInfo.RoomType);
        PlayerScreen.Instance?.ChangeView(ViewNames.Follow);
        Hear(EnvironmentSceneChanger.NewSceneLoaded, StartQuestArrows);
        NormalStateInitiated.Raise();
    }

    /// <summary>Shows the arrows to the player's quest once the first area is loaded.</summary>
    public void StartQuestArrows(SceneReference scene)
    {
        Unhear(EnvironmentSceneChanger.NewSceneLoaded, StartQuestArrows);
        if (NetworkRoomInfo.IsPvPRoom) return;
        if (Objects.First<ActiveQuestManager>() is { ActiveQuest.GoToActionDrawsPath: true } quests) quests.PerformGoToForActiveQuest();
    }

    /// <summary>The area whose room the player chose on the list of rooms; otherwise the base.</summary>
    SceneReference FirstArea => TransDDOL.Instance?.SceneToLoad is { Length: > 0 } chosen && chosen != SceneNames.MAIN_SCENE ? new(chosen) : baseScene;
}
