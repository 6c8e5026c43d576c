namespace PexloGames;

/// <summary>Leads through the story: every objective brings the player nearer to his next rank, and every rank has its own chapter.</summary>
public sealed partial class ProgressQuestController : QuestController
{
    const float secondsToEnjoy = 2;

    public ProgressQuestsList questListsForEachLevel = new();
    public Template? questDestinationPrefab;
    public ResearchContainer? researchContainer;

    /// <summary>Tells who was seen while he should have sneaked that he begins again, and that one does not fly there.</summary>
    public SceneObject? sneakMissionFailedPanel;
    public Label? sneakMissionFlyHint;

    ProgressQuestModel? progressQuestsModel;

    /// <summary>A finished group is followed by the next one at once, whatever finished it.</summary>
    public bool Hurries { get; set; }

    public override ProgressQuestModel? QuestsModel => progressQuestsModel;

    /// <summary>The present group within the player's rank.</summary>
    public int CurrentLevelQuestIndex => progressQuestsModel?.CurrentLevelQuestIndex ?? 0;

    public QuestObjective? GetCurrentQuestObjective() => progressQuestsModel?.GetCurrentQuestObjective();
    public void SetCurrentQuestGroupIndex(int value) => progressQuestsModel?.SetCurrentQuestGroupIndex(value);
    public void ResetCurrentQuests() => SetCurrentQuestGroupIndex(CurrentLevelQuestIndex);

    public bool IsPlayerOnFirstQuest() => OversightModel.Instance.PlayerXpBank.PlayerLevel == 1 && CurrentLevelQuestIndex == 0;

    /// <summary>
    /// Who ends a group by feeding, building or crafting sees what comes of it before the next one takes the screen. If he leaves
    /// meanwhile, the model goes on from the finished group at the next start.
    /// </summary>
    public override void IncreaseChestProgress(QuestObjective quest)
    {
        if (!Hurries && quest is CraftQuest or CharLevelQuest && QuestsModel?.CurrentQuestsAreComplete() == true) Start(GoOnInAMoment(quest));
        else RewardAndGoOn();
    }

    public void OnResearchCompleted(int researchID) => Advance<ResearchQuest>(quest => quest.RecipeToResearch.researchID == researchID);

    public void ShowSneakMissionFailedPopup(bool showFlyHint)
    {
        sneakMissionFailedPanel.Alive()?.ActiveSelf = true;
        sneakMissionFlyHint.Alive()?.Object.ActiveSelf = showFlyHint;
    }

    public void HideSneakMissionFailedPopup()
    {
        sneakMissionFailedPanel.Alive()?.ActiveSelf = false;
        sneakMissionFlyHint.Alive()?.Object.ActiveSelf = false;
    }

    protected override void InitialiseQuestsModel() => progressQuestsModel = new ProgressQuestModel(questListsForEachLevel);

    protected override void OnCreated()
    {
        base.OnCreated();
        DailyQuests = false;
        researchContainer?.OnResearchCompleted += OnResearchCompleted;
        EnvironmentSceneChanger.NewSceneLoaded += GoOnAfterMatch;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        researchContainer?.OnResearchCompleted -= OnResearchCompleted;
        EnvironmentSceneChanger.NewSceneLoaded -= GoOnAfterMatch;
    }

    /// <summary>A question that he has opened meanwhile is answered first: the next group may take him elsewhere.</summary>
    IEnumerator<Wait> GoOnInAMoment(QuestObjective last)
    {
        yield return Wait.RealSeconds(secondsToEnjoy);
        while (MainSceneUIManager.Instance is { CurrentPopup: NeedMoreCurrencyPopup or SystemDialogPopup } || SceneLoader.loadingScene) yield return Wait.NextFrame;
        if (last.Complete && QuestsModel!.GetCurrentQuests().Contains(last)) RewardAndGoOn();
    }

    /// <summary>A new rank comes with the last objective of the old one, and brings its own first group.</summary>
    void RewardAndGoOn()
    {
        var oversight = OversightModel.Instance;
        oversight.GiveReward(0, 0, DifficultyCurves.GetXpPerQuest(oversight.PlayerXpBank.PlayerLevel));
        if (QuestsModel?.CurrentQuestsAreComplete() == true) QuestsModel.LoadNextQuestGroup();
    }

    /// <summary>A match has ended what the group keeps up in the world.</summary>
    void GoOnAfterMatch(SceneReference scene) => progressQuestsModel?.PerformLastingActivations();
}
