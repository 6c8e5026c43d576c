namespace PexloGames;

/// <summary>Follows the objective that the player should do now, and keeps the arrows that lead there up to date.</summary>
public sealed class ActiveQuestManager : Component
{
    public const string ACTIVE_QUEST_INDEX_KEY = "ActiveQuestIndex";
    public const string ACTIVE_QUEST_PROGRESS_KEY = "ActiveQuestIsProgress";

    const float secondsToFindWay = 1;

    public ProgressQuestController progressQuestController = null!;

    ProgressQuestController? activeQuestController;
    bool isFollowing;

    /// <summary>True since there was nothing left to do for the objective. He may use up or sell what he has before it counts.</summary>
    bool isOnlyToCount;

    public QuestObjective? ActiveQuest { get; private set; }

    /// <summary>The objective to which the player has asked for the way, if it is another one and still open.</summary>
    QuestObjective? Chosen => activeQuestController.Alive()?.Chosen is { } asked && asked != ActiveQuest ? asked : null;

    /// <summary>The objective as long as something is left to do for it. Whoever had done it before he was asked is only to see it count.</summary>
    QuestObjective? ToDo => ActiveQuest is { } active && activeQuestController.Alive()?.QuestsModel?.IsDone(active) == false ? active : null;

    /// <summary>Shows the player where to go or what to press.</summary>
    public void PerformGoToForActiveQuest()
    {
        if (activeQuestController.Alive() is { } controller) ToDo?.GoTo(controller);
    }

    public void ClearActiveQuest()
    {
        StopFollowing();
        ActiveQuest = null;
        activeQuestController.Alive()?.drawNavPath.Alive()?.StopDisplayNavPath();
    }

    protected override void OnCreated()
    {
        if (Preferences.Plain.GetBool(ACTIVE_QUEST_PROGRESS_KEY, true)) Hear(progressQuestController.OnInitialised, BeginWithStory);
    }

    protected override void OnStarted()
    {
        // Objects of the next area appear in several steps, and the arrows must not lead to the first ones.
        Hear(EnvironmentSceneChanger.OnLoadingNewScene, StopFollowing);
        Hear(EnvironmentSceneChanger.NewSceneLoaded, OnNewScene);
        Hear(PlayerSpawner.instance?.OnPlayerSentToSpawnPoint, RefreshPathSoon); // after a defeat the way leads to his dinosaur first
        Hear(PlayerScreen.Instance?.OnViewChanged, OnViewChanged);
    }

    /// <summary>Research changes which objective comes first without raising an event, so this is checked every frame.</summary>
    protected override void Tick()
    {
        if (!isFollowing || activeQuestController.Alive() is not { } controller) return;

        if (controller.QuestsModel?.PresentQuest is { } present && present != ActiveQuest) SetActiveQuest();
        else if (isOnlyToCount && PlayerScreen.IsWorldInSight && ToDo is not null) ShowWay();
        else if (ActiveQuest is BattleQuest { Complete: false } fight && controller.drawNavPath.Alive() is { IsDrawing: true, Target: { } goal }
            && fight.IsWalkedTo(goal) && fight.GoToActionDrawsPath && Chosen is null) fight.LeadBack(controller, goal);
    }

    void BeginWithStory()
    {
        Unhear(progressQuestController.OnInitialised, BeginWithStory);
        SetActiveQuest();
    }

    void OnNewScene(SceneReference scene)
    {
        if (NetworkRoomInfo.IsStoryRoom) SetActiveQuest();
        else ClearActiveQuest();
    }

    void SetActiveQuest()
    {
        StopFollowing();
        activeQuestController = progressQuestController;
        if (progressQuestController.QuestsModel is not { } model) return;

        var quests = model.GetCurrentQuests();
        ActiveQuest = model.PresentQuest ?? quests.LastOrDefault() ?? ActiveQuest;
        if (ActiveQuest is not { } active) return;

        Follow(); // a finished group is followed too, because the next one may come a moment later
        if (!active.Complete) After(Wait.NextFrame, ShowWay);
        if (ToDo is CharLevelQuest { GoToActionDrawsPath: true, Advice: { } words }) // or he would wonder where the arrows lead
            Tell.News(words, () => active == ToDo && active.GoToActionDrawsPath);
        Debug.Log("active quest: " + active.AssetName);
    }

    /// <summary>Also raised when the same group starts again; its objects are new then, so the way has to lead to them.</summary>
    void OnNewQuests(object? sender, EventArgs args) => SetActiveQuest();

    void OnQuestsChanged(object? sender, QuestEventArgs args)
    {
        if (ActiveQuest?.Complete == true)
        {
            Preferences.Plain.SetInt(ACTIVE_QUEST_INDEX_KEY, Preferences.Plain.GetInt(ACTIVE_QUEST_INDEX_KEY));
            Preferences.Plain.SetBool(ACTIVE_QUEST_PROGRESS_KEY, Preferences.Plain.GetBool(ACTIVE_QUEST_PROGRESS_KEY, true));
            SetActiveQuest();
        }
        RefreshPathSoon();
    }

    /// <summary>
    /// On a page he may have sold the mount to which the arrows led, or used up what his task takes. A way that he has asked for there stays; it may
    /// take a moment to appear.
    /// </summary>
    void OnViewChanged(ViewNames? previous, ViewNames? shown)
    {
        if (shown == ViewNames.Follow && activeQuestController.Alive()?.drawNavPath.Alive() is { Target: null }) RefreshPathSoon();
        if (shown == ViewNames.Follow && ToDo is CraftQuest) After(Wait.Seconds(secondsToFindWay), () =>
        {
            if (isFollowing && activeQuestController.Alive()?.drawNavPath.Alive() is { IsDrawing: false }) LeadToIngredients();
        });
    }

    /// <summary>A herd has come or gone. The way that the player has asked for stays, as long as it leads anywhere.</summary>
    void OnDestinationsChanged()
    {
        bool isHerdsWay = ActiveQuest is { GoToActionDrawsPath: true } && Chosen is null;
        if (isHerdsWay || activeQuestController.Alive()?.drawNavPath.Alive() is not { Target: not null }) RefreshPathSoon();
    }

    /// <summary>Updates the arrows one frame later, when all listeners have handled the change. Arrows that the player switched off stay off.</summary>
    void RefreshPathSoon() => After(Wait.NextFrame, () =>
    {
        if (activeQuestController.Alive()?.drawNavPath.Alive() is { IsDrawing: true }) ShowWay();
    });

    /// <summary>Shows the way to a new objective without being asked. The one that the player has chosen comes first.</summary>
    void ShowWay()
    {
        if (SceneLoader.loadingScene) return; // nothing of the quest stands in the new area yet; the arrival asks again

        isOnlyToCount = ActiveQuest is { Complete: false } && ToDo is null;
        if (Chosen is { } chosen) chosen.GoTo(activeQuestController!);
        else if (ToDo is { GoToActionDrawsPath: true }) PerformGoToForActiveQuest();
        else if (ToDo is { PlaceElsewhere: { } place } && activeQuestController.Alive() is { } controller)
            QuestPlaces.LeadToGate(controller, place);
        else if (!LeadToIngredients()) activeQuestController.Alive()?.drawNavPath.Alive()?.StopDisplayNavPath();
    }

    bool LeadToIngredients() =>
        ToDo is CraftQuest toMake && activeQuestController.Alive()?.LeadToIngredients(toMake) == true;

    void Follow()
    {
        if (activeQuestController.Alive() is not { QuestsModel: { } model } controller) return;

        isFollowing = true;
        Hear(model.OnQuestCompleted, OnQuestsChanged);
        Hear(model.OnQuestProgress, OnQuestsChanged);
        Hear(model.OnNewQuests, OnNewQuests);
        Hear(controller.UpdateQuestDestination, OnDestinationsChanged);
    }

    void StopFollowing()
    {
        if (!isFollowing || activeQuestController.Alive() is not { QuestsModel: { } model } controller) return;

        isFollowing = false;
        Unhear(model.OnQuestCompleted, OnQuestsChanged);
        Unhear(model.OnQuestProgress, OnQuestsChanged);
        Unhear(model.OnNewQuests, OnNewQuests);
        Unhear(controller.UpdateQuestDestination, OnDestinationsChanged);
    }
}
