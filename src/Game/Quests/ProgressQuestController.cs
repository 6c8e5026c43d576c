namespace PexloGames;

/// <summary>Leads through the story: every objective brings the player nearer to his next rank, and every rank has its own chapter.</summary>
public sealed partial class ProgressQuestController : QuestController
{
    const float secondsBetweenDone = 1;

    public ProgressQuestsList questListsForEachLevel = new();
    public Template? questDestinationPrefab;
    public ResearchContainer? researchContainer;

    /// <summary>Tells who was seen while he should have sneaked that he begins again, and that one neither flies nor rides there.</summary>
    public SceneObject? sneakMissionFailedPanel;
    public Label? sneakMissionFlyHint, sneakMissionRideHint;

    ProgressQuestModel? progressQuestsModel;
    Routine? lookingBack;

    public override ProgressQuestModel? QuestsModel => progressQuestsModel;

    /// <summary>The present group within the player's rank.</summary>
    public int CurrentLevelQuestIndex => progressQuestsModel?.CurrentLevelQuestIndex ?? 0;

    public QuestObjective? GetCurrentQuestObjective() => progressQuestsModel?.GetCurrentQuestObjective();
    public void SetCurrentQuestGroupIndex(int value) => progressQuestsModel?.SetCurrentQuestGroupIndex(value);
    public void ResetCurrentQuests() => SetCurrentQuestGroupIndex(CurrentLevelQuestIndex);

    public bool IsPlayerOnFirstQuest() => OversightModel.Instance.PlayerXpBank.PlayerLevel == 1 && CurrentLevelQuestIndex == 0;

    /// <summary>A new rank comes with the last objective of the old one, and brings its own first group.</summary>
    public override void IncreaseChestProgress(QuestObjective quest)
    {
        if (!StoryPlay.GoesOn) return;

        var oversight = OversightModel.Instance;
        oversight.GiveReward(0, 0, DifficultyCurves.GetXpPerQuest(oversight.PlayerXpBank.PlayerLevel));
        if (QuestsModel?.CurrentQuestsAreComplete() == true) QuestsModel.LoadNextQuestGroup();
    }

    public void OnResearchCompleted(int researchID) => Advance<ResearchQuest>(quest => quest.RecipeToResearch.researchID == researchID);

    public void ShowSneakMissionFailedPopup(bool showFlyHint)
    {
        sneakMissionFailedPanel.Alive()?.ActiveSelf = true;
        sneakMissionFlyHint.Alive()?.Object.ActiveSelf = showFlyHint;
        sneakMissionRideHint.Alive()?.Object.ActiveSelf = !showFlyHint && Game.CurrentMountedDino is not null;
    }

    public void HideSneakMissionFailedPopup()
    {
        sneakMissionFailedPanel.Alive()?.ActiveSelf = false;
        sneakMissionFlyHint.Alive()?.Object.ActiveSelf = false;
    }

    protected override void InitialiseQuestsModel() => progressQuestsModel = new ProgressQuestModel(questListsForEachLevel);

    protected override void OnNewQuests(object? sender, EventArgs args)
    {
        base.OnNewQuests(sender, args);
        LookBack();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        DailyQuests = false;
        researchContainer?.OnResearchCompleted += OnResearchCompleted;
        EnvironmentSceneChanger.OnSceneLoadedPreFadeIn += PrepareArea;
        EnvironmentSceneChanger.NewSceneLoaded += EnterArea;
        HabitatManager.OnInhabitantCountChanged += LookBack;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        researchContainer?.OnResearchCompleted -= OnResearchCompleted;
        EnvironmentSceneChanger.OnSceneLoadedPreFadeIn -= PrepareArea;
        EnvironmentSceneChanger.NewSceneLoaded -= EnterArea;
        HabitatManager.OnInhabitantCountChanged -= LookBack;
    }

    /// <summary>Also when a bought dinosaur takes the last place for a habitat that he was to build.</summary>
    void LookBack()
    {
        Stop(lookingBack);
        lookingBack = Start(CountWhatIsDone());
    }

    /// <summary>As soon as the player has heard what is asked of him, one after the other so that he sees it.</summary>
    IEnumerator<Wait> CountWhatIsDone()
    {
        yield return Wait.Until(static () => StoryPlay.GoesOn && MainSceneUIManager.IsPlayerInWorld && !DialogueManager.IsAnybodyTalking && !QuestDialogueHandler.IsTalkAhead);

        foreach (var quest in progressQuestsModel!.GetCurrentUncompletedQuests())
            if (quest.IsDoneAlready)
            {
                yield return Wait.Seconds(secondsBetweenDone);
                progressQuestsModel.CheckQuantityMet(quest, quest.requiredProgress);
            }
    }

    /// <summary>A match has ended what the group keeps up in the world.</summary>
    void PrepareArea(SceneReference scene)
    {
        StoryPlay.TellPrepared(scene);
        progressQuestsModel?.PerformLastingActivations();
    }

    /// <summary>What the way to a match has held back begins a frame later: by then it may send the player on to another area.</summary>
    void EnterArea(SceneReference scene)
    {
        StoryPlay.TellEntered(scene);
        After(Wait.NextFrame, () => progressQuestsModel?.GoOn());
    }
}
