namespace PexloGames;

/// <summary>Holds the objectives that are open now, lets them get on, and saves every step.</summary>
public abstract class QuestModel
{
    public const int MAX_QUESTS_PER_LEVEL = 5;
    public const int EMPTY_QUEST = -1;
    public const string QUEST_REQ_QUANTITY = "QuestReqQuantity";
    public const string CURRENT_PROGRESS = "QuestProgress";

    protected int currentPlayerLevel;
    protected IReadOnlyList<QuestObjective> currentQuestList = [];

    /// <summary>As they were saved last, by the place of the objective. <see cref="EMPTY_QUEST"/> in the first place: the group has not begun.</summary>
    protected readonly int[] reqQuantities, currentProgress;

    protected QuestModel()
    {
        currentPlayerLevel = OversightModel.Instance.PlayerXpBank.PlayerLevel;
        reqQuantities = PreferencesUtility.GetIntArray(PrefsPrefix + QUEST_REQ_QUANTITY, EMPTY_QUEST, MAX_QUESTS_PER_LEVEL);
        currentProgress = PreferencesUtility.GetIntArray(PrefsPrefix + CURRENT_PROGRESS, EMPTY_QUEST, MAX_QUESTS_PER_LEVEL);
    }

    /// <summary>Raised when other objectives are open.</summary>
    public event EventHandler? OnNewQuests;
    public event EventHandler<QuestEventArgs>? OnQuestProgress;
    public event EventHandler<QuestEventArgs>? OnQuestCompleted;

    /// <summary>Stands before the names under which it is saved.</summary>
    protected abstract string PrefsPrefix { get; }

    public abstract void SetCurrentQuestList(bool resetActivations);

    /// <summary>Recipes that an open objective asks for show in the crafting screen.</summary>
    public virtual void InitialiseCraftingQuests(CraftingController craftingController, bool dailyQuest)
    {
        if (dailyQuest) craftingController.ClearDailyQuestRecipes();
        else craftingController.ClearProgressQuestRecipes();
        foreach (var quest in GetCurrentUncompletedQuests().OfType<CraftQuest>()) craftingController.AddCraftingQuest(quest, !dailyQuest);
        craftingController.CalculateRequiredQuestQuantities();
    }

    public virtual int GetNumCompletedQuests() => currentQuestList.Count(static quest => quest.Complete);

    public IReadOnlyList<QuestObjective> GetCurrentQuests() => currentQuestList;
    public List<QuestObjective> GetCurrentUncompletedQuests() => [.. currentQuestList.Where(static quest => !quest.Complete)];

    /// <summary>What the player is led to: the first open one that he can do something for, or else the first that takes its time.</summary>
    public QuestObjective? PresentQuest
    {
        get
        {
            QuestObjective? takesItsTime = null;
            for (int i = 0; i < currentQuestList.Count; i++)
                if (currentQuestList[i] is { Complete: false } open)
                {
                    if (open.Waiting.Alive() is null) return open;
                    takesItsTime ??= open;
                }
            return takesItsTime;
        }
    }

    public bool CurrentQuestsAreComplete() => currentQuestList.Count > 0 && currentQuestList.All(static quest => quest.Complete);

    /// <summary>The one way in which an objective gets on: to so much in all. It never falls back, and what happens in a match does not count.</summary>
    public void CheckQuantityMet(QuestObjective quest, int quantity)
    {
        if (!NetworkRoomInfo.IsStoryRoom || quest.Complete || quest.Progress >= quantity) return;

        quest.Progress = quantity;
        SaveCurrentQuestsToPrefs();
        var args = new QuestEventArgs(quest);
        if (quest.Complete && OnQuestCompleted is { } completed) completed(this, args);
        else OnQuestProgress?.Invoke(this, args);
    }

    public void SetCurrentQuestsAndCheckProgress() => SetCurrentQuestList(false);

    public void RaiseOnNewQuests() => OnNewQuests?.Invoke(this, EventArgs.Empty);

    public void SaveCurrentQuestsToPrefs()
    {
        for (int i = 0; i < MAX_QUESTS_PER_LEVEL; i++)
        {
            var quest = i < currentQuestList.Count ? currentQuestList[i] : null;
            (currentProgress[i], reqQuantities[i]) = (quest?.Progress ?? EMPTY_QUEST, quest?.requiredProgress ?? EMPTY_QUEST);
        }
        Preferences.Plain.SetInts(PrefsPrefix + CURRENT_PROGRESS, currentProgress);
        Preferences.Plain.SetInts(PrefsPrefix + QUEST_REQ_QUANTITY, reqQuantities);
        Preferences.Plain.Save();
    }

    /// <summary>The next group begins from the beginning.</summary>
    public void ClearQuestPrefs()
    {
        PreferencesUtility.ClearIntArray(reqQuantities, PrefsPrefix + QUEST_REQ_QUANTITY, EMPTY_QUEST);
        PreferencesUtility.ClearIntArray(currentProgress, PrefsPrefix + CURRENT_PROGRESS, EMPTY_QUEST);
    }
}
