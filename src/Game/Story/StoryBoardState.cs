namespace PexloGames;

/// <summary>The state of the main scene during the first chapter, until the player reaches rank 2.</summary>
public sealed class StoryBoardState : GameState
{
    const int rankAfterwards = 2;

    static readonly PerGame<bool> playerMoved = new(() => false);

    /// <summary>Active only during this chapter.</summary>
    public SceneObject? storyBoardUIObject;
    public SceneReference storyBoardScene = new(SceneNames.BASE_SCENE);
    public MainSceneMusicController mainSceneMusicController = null!;
    public AmbientSoundManager ambientSoundManager = null!;

    public Signal StoryboardStarted { get; } = new();
    public Signal StoryboardFinished { get; } = new();

    /// <summary>True if a quest has put the player back to its beginning already.</summary>
    public static bool PlayerMovedToPosition { get => playerMoved.Value; set => playerMoved.Value = value; }

    QuestNotifier? questNotifier { get => field.Alive(); set; }

    static PlayerXpBank Rank => OversightModel.Instance.PlayerXpBank;

    public override void StartState()
    {
        PlayerMovedToPosition = false;
        if (Rank.PlayerLevel < rankAfterwards)
        {
            RunStoryboard();
            return;
        }
        FinishStoryBoard();
        gameStateMachine!.GoToState(GameStateName.Normal); // the normal state loads the area
    }

    public override void StateEnd() => Debug.Log("Storyboard completed");

    void RunStoryboard()
    {
        PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Story);
        mainSceneMusicController.Enabled = true;
        ambientSoundManager.Enabled = true;
        questNotifier = Objects.First<QuestNotifier>();
        StoryboardStarted.Raise();
        Hear(EnvironmentSceneChanger.NewSceneLoaded, OnFirstSceneLoaded);
        EnvironmentSceneChanger.instance!.ChangeToScene(storyBoardScene, NetworkRoomInfo.RoomType);
        PlayerScreen.Instance?.mainCamera.Alive()?.Object.ActiveSelf = false;
        PlayerScreen.Instance?.ChangeView(ViewNames.Follow);
        Hear(Rank.PlayerLevelChanged, OnRankUp);
    }

    /// <summary>Shows the banner with the current quest, and the way if the player has made progress before.</summary>
    void OnFirstSceneLoaded(SceneReference scene)
    {
        Unhear(EnvironmentSceneChanger.NewSceneLoaded, OnFirstSceneLoaded);
        questNotifier?.QueueNewQuestNotification();
        if (Rank.CurrentXpForLevel > 0) Hear(DialogueManager.Instance?.OnConversationFinished, StartQuestArrows);
    }

    void StartQuestArrows(object? sender, ConversationArgs talk)
    {
        Unhear(DialogueManager.Instance?.OnConversationFinished, StartQuestArrows);
        // Only if the quest has a way; a page should not open by itself.
        if (Objects.First<ActiveQuestManager>() is { ActiveQuest.GoToActionDrawsPath: true } quests) quests.PerformGoToForActiveQuest();
    }

    void OnRankUp(object? sender, IntIdEventArgs rank)
    {
        Unhear(Rank.PlayerLevelChanged, OnRankUp);
        FinishStoryBoard();
    }

    void FinishStoryBoard()
    {
        PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Game);
        Objects.Destroy(storyBoardUIObject);
        StoryboardFinished.Raise();
    }
}
