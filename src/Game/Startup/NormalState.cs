namespace PexloGames;

/// <summary>Normal play: it begins with the first area.</summary>
public sealed class NormalState : GameState
{
    public SceneReference baseScene = new(SceneNames.BASE_SCENE);
    public MainSceneMusicController mainSceneMusicController = null!;
    public AmbientSoundManager ambientSoundManager = null!;

    public event Action? NormalStateInitiated;

    public override void StartState()
    {
        mainSceneMusicController.Enabled = true;
        ambientSoundManager.Enabled = true;
        EnvironmentSceneChanger.instance!.ChangeToScene(FirstArea, NetworkRoomInfo.RoomType);
        MainSceneUIManager.Instance?.ChangeView(ViewNames.Follow);
        EnvironmentSceneChanger.NewSceneLoaded += StartQuestArrows;
        NormalStateInitiated?.Invoke();
    }

    /// <summary>Once, when the first area is there: the player is shown the way to his quest.</summary>
    public void StartQuestArrows(SceneReference scene)
    {
        EnvironmentSceneChanger.NewSceneLoaded -= StartQuestArrows;
        if (NetworkRoomInfo.IsPvPRoom) return;
        if (Objects.First<ActiveQuestManager>() is { ActiveQuest.GoToActionDrawsPath: true } quests) quests.PerformGoToForActiveQuest();
    }

    /// <summary>The base, or the area whose room the player has chosen on the way here.</summary>
    SceneReference FirstArea => TransDDOL.Instance?.SceneToLoad is { Length: > 0 } chosen && chosen != SceneNames.MAIN_SCENE ? new(chosen) : baseScene;

    protected override void OnDestroyed() => EnvironmentSceneChanger.NewSceneLoaded -= StartQuestArrows;
}
