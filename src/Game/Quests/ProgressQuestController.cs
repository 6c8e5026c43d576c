namespace PexloGames;

/// <summary>Runs the story. Every objective gives experience towards the next rank, and every rank has its own list of groups.</summary>
public sealed partial class ProgressQuestController : QuestController
{
    const float secondsBetweenDone = 1;

    public ProgressQuestsList questListsForEachLevel = new();
    public Template? questDestinationPrefab;
    public ResearchContainer? researchContainer;

    ProgressQuestModel? progressQuestsModel;

    public override ProgressQuestModel? QuestsModel => progressQuestsModel;

    /// <summary>The index of the current group within the player's rank.</summary>
    public int CurrentLevelQuestIndex => progressQuestsModel?.CurrentLevelQuestIndex ?? 0;

    public QuestObjective? GetCurrentQuestObjective() => progressQuestsModel?.GetCurrentQuestObjective();
    public void SetCurrentQuestGroupIndex(int value) => progressQuestsModel?.SetCurrentQuestGroupIndex(value);
    public void ResetCurrentQuests() => SetCurrentQuestGroupIndex(CurrentLevelQuestIndex);

    /// <summary>The one of these recipes that the story asks for first, from the present tasks on, or null.</summary>
    public CraftingRecipe? FirstToMake(CraftingRecipe[] recipes) =>
        TasksUntil(questListsForEachLevel.questListForEachLevel.Length).OfType<CraftQuest>()
            .Select(static quest => quest.RecipeToCraft).FirstOrDefault(recipes.Contains);

    /// <summary>The tasks from the present ones to the end of a rank.</summary>
    public IEnumerable<QuestObjective> TasksUntil(int lastRank) =>
        questListsForEachLevel.questListForEachLevel.Take(lastRank).Skip(OversightModel.Instance.PlayerXpBank.PlayerLevel - 1)
            .SelectMany((rank, later) => rank.levelQuests.Skip(later == 0 ? CurrentLevelQuestIndex : 0)).SelectMany(static group => group.questObjectives);

    /// <summary>
    /// Gives the experience for an objective and starts the next group. If that brings a new rank, the rank's first group has been
    /// started by then.
    /// </summary>
    public override void IncreaseChestProgress(QuestObjective quest)
    {
        if (!StoryPlay.GoesOn) return;

        var oversight = OversightModel.Instance;
        oversight.GiveReward(0, 0, DifficultyCurves.GetXpPerQuest(oversight.PlayerXpBank.PlayerLevel));
        if (QuestsModel?.CurrentQuestsAreComplete() == true) QuestsModel.LoadNextQuestGroup();
    }

    public void OnResearchCompleted(int researchID) => Advance<ResearchQuest>(quest => quest.RecipeToResearch.researchID == researchID);

    protected override void InitialiseQuestsModel() => progressQuestsModel = new ProgressQuestModel(questListsForEachLevel);

    protected override void OnCreated()
    {
        DailyQuests = false;
        Hear(researchContainer?.OnResearchCompleted, OnResearchCompleted);
        Hear(EnvironmentSceneChanger.OnSceneLoadedPreFadeIn, PrepareArea);
        Hear(EnvironmentSceneChanger.NewSceneLoaded, EnterArea);
    }

    protected override void OnStarted() => Start(CountWhatIsDone());

    /// <summary>
    /// Completes objectives that were done before they were asked for, in a match, or in a way that tells nobody: a bought dinosaur may
    /// take the last place for a habitat that he was to build. It waits until the talk about them is over, and completes them one by one
    /// so that the player notices.
    /// </summary>
    IEnumerator<Wait> CountWhatIsDone()
    {
        while (true)
        {
            yield return Wait.Until(static () => IsPlayerAttentive);
            yield return Wait.Seconds(secondsBetweenDone);

            if (IsPlayerAttentive && progressQuestsModel is { } model
                && model.GetCurrentUncompletedQuests().Find(quest => model.Reached(quest) > quest.Progress) is { } done)
                model.CheckQuantityMet(done, Math.Min(model.Reached(done), done.requiredProgress));
        }
    }

    static bool IsPlayerAttentive =>
        StoryPlay.GoesOn && PlayerScreen.IsPlayerInWorld && !DialogueManager.IsAnybodyTalking && !QuestDialogueHandler.IsTalkAhead;

    /// <summary>Activations that last have ended if the player comes from a match, and start again here.</summary>
    void PrepareArea(SceneReference scene)
    {
        StoryPlay.TellPrepared(scene);
        progressQuestsModel?.PerformLastingActivations();
    }

    /// <summary>Continues groups that were held back by a match. It does so one frame later, because that may send the player to another area.</summary>
    void EnterArea(SceneReference scene)
    {
        StoryPlay.TellEntered(scene);
        After(Wait.NextFrame, () => progressQuestsModel?.GoOn());
    }
}
