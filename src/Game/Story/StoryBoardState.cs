namespace PexloGames;

/// <summary>The first chapter of the story, until the player reaches the second rank. Whoever leaves before that comes back into it.</summary>
public sealed class StoryBoardState : GameState
{
    const int rankAfterwards = 2;

    static readonly PerGame<bool> playerMoved = new(() => false);

    /// <summary>Only this chapter needs it.</summary>
    public SceneObject? storyBoardUIObject;
    public SceneReference storyBoardScene = new(SceneNames.BASE_SCENE);
    public MainSceneMusicController mainSceneMusicController = null!;
    public AmbientSoundManager ambientSoundManager = null!;

    public event Action? StoryboardStarted, StoryboardFinished;

    /// <summary>A quest has already put him back to where it begins.</summary>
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
        gameStateMachine!.GoToState(GameStateName.Normal); // it brings the player into the world
    }

    public override void StateEnd() => Debug.Log("Storyboard completed");

    protected override void OnDestroyed()
    {
        EnvironmentSceneChanger.NewSceneLoaded -= OnFirstSceneLoaded;
        DialogueManager.Instance?.OnConversationFinished -= StartQuestArrows;
        OversightModel.Instance?.PlayerXpBank.PlayerLevelChanged -= OnRankUp;
    }

    void RunStoryboard()
    {
        PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Story);
        mainSceneMusicController.Enabled = true;
        ambientSoundManager.Enabled = true;
        questNotifier = Objects.First<QuestNotifier>();
        StoryboardStarted?.Invoke();
        EnvironmentSceneChanger.NewSceneLoaded += OnFirstSceneLoaded;
        EnvironmentSceneChanger.instance!.ChangeToScene(storyBoardScene, NetworkRoomInfo.RoomType);
        MainSceneUIManager.Instance?.mainCamera?.Object.ActiveSelf = false;
        MainSceneUIManager.Instance?.ChangeView(ViewNames.Follow);
        Rank.PlayerLevelChanged += OnRankUp;
    }

    /// <summary>Whoever has begun with his quests is shown the way on.</summary>
    void OnFirstSceneLoaded(SceneReference scene)
    {
        EnvironmentSceneChanger.NewSceneLoaded -= OnFirstSceneLoaded;
        questNotifier?.QueueNewQuestNotification();
        if (Rank.CurrentXpForLevel > 0) DialogueManager.Instance?.OnConversationFinished += StartQuestArrows;
    }

    void StartQuestArrows(object? sender, ConversationArgs talk)
    {
        DialogueManager.Instance?.OnConversationFinished -= StartQuestArrows;
        if (Objects.First<ActiveQuestManager>() is { ActiveQuest.GoToActionDrawsPath: true } quests) quests.PerformGoToForActiveQuest(); // a page opens when he wants it
    }

    void OnRankUp(object? sender, IntIdEventArgs rank)
    {
        Rank.PlayerLevelChanged -= OnRankUp;
        FinishStoryBoard();
    }

    void FinishStoryBoard()
    {
        PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Game);
        Objects.Destroy(storyBoardUIObject);
        StoryboardFinished?.Invoke();
    }
}
