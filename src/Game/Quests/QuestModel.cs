namespace PexloGames;

/// <summary>The open objectives with their progress, which is saved after every change.</summary>
public abstract class QuestModel
{
    public const int MAX_QUESTS_PER_LEVEL = 5;
    public const int EMPTY_QUEST = -1;
    public const string QUEST_REQ_QUANTITY = "QuestReqQuantity";
    public const string CURRENT_PROGRESS = "QuestProgress";
    public const string SURE_PROGRESS = "QuestSure";

    protected int currentPlayerLevel;
    protected IReadOnlyList<QuestObjective> currentQuestList = [];

    QuestObjective? begun;

    /// <summary>The saved progress by the objective's index. <see cref="EMPTY_QUEST"/> in the first entry means that the group has not begun.</summary>
    protected readonly int[] reqQuantities, currentProgress;

    /// <summary>What <see cref="CountInAdvance"/> has saved.</summary>
    readonly int[] sureProgress;

    protected QuestModel()
    {
        currentPlayerLevel = OversightModel.Instance.PlayerXpBank.PlayerLevel;
        reqQuantities = PreferencesUtility.GetIntArray(PrefsPrefix + QUEST_REQ_QUANTITY, EMPTY_QUEST, MAX_QUESTS_PER_LEVEL);
        currentProgress = PreferencesUtility.GetIntArray(PrefsPrefix + CURRENT_PROGRESS, EMPTY_QUEST, MAX_QUESTS_PER_LEVEL);
        sureProgress = PreferencesUtility.GetIntArray(PrefsPrefix + SURE_PROGRESS, EMPTY_QUEST, MAX_QUESTS_PER_LEVEL);
        for (int i = 0; i < MAX_QUESTS_PER_LEVEL; i++) currentProgress[i] = Math.Max(currentProgress[i], sureProgress[i]); // the game was cut off before he saw it
    }

    /// <summary>Raised when a new group of objectives is open.</summary>
    public Signal<object?, EventArgs> OnNewQuests { get; } = new();
    public Signal<object?, QuestEventArgs> OnQuestProgress { get; } = new();
    public Signal<object?, QuestEventArgs> OnQuestCompleted { get; } = new();

    /// <summary>The beginning of its save keys.</summary>
    protected abstract string PrefsPrefix { get; }

    public abstract void SetCurrentQuestList(bool resetActivations);

    /// <summary>Shows the recipes that the open objectives need on the crafting page.</summary>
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

    /// <summary>
    /// The objective that the player should do now: the first open one that he can work on, or else the first that only takes time. He stays with it
    /// until it is done, even if an earlier one is ready meanwhile. Whoever has only passed a place on his way rides on first.
    /// </summary>
    public QuestObjective? PresentQuest
    {
        get
        {
            if (begun is { Complete: false } && begun.Waiting.Alive() is null && currentQuestList.Contains(begun)) return begun;

            for (int i = 1; i < currentQuestList.Count; i++)
                if (currentQuestList[i - 1] is ExploreQuest { isOnTheWay: true } passed && passed == begun && currentQuestList[i] is { Complete: false } onward)
                    return begun = onward;

            QuestObjective? takesItsTime = null;
            begun = null;
            for (int i = 0; i < currentQuestList.Count; i++)
                if (currentQuestList[i] is { Complete: false } open)
                {
                    if (open.Waiting.Alive() is null) return begun = open;
                    takesItsTime ??= open;
                }
            return takesItsTime;
        }
    }

    public bool CurrentQuestsAreComplete() => currentQuestList.Count > 0 && currentQuestList.All(static quest => quest.Complete);

    /// <summary>The one way in which an open objective gets on: to so much in all. It never falls back, and what happens in a match does not count.</summary>
    public void CheckQuantityMet(QuestObjective quest, int quantity)
    {
        if (!NetworkRoomInfo.IsStoryRoom || !currentQuestList.Contains(quest) || quest.Complete || quest.Progress >= quantity) return;

        quest.Progress = quantity;
        Log.Info($"{quest.AssetName}: {quantity} of {quest.requiredProgress}");
        SaveCurrentQuestsToPrefs();
        var args = new QuestEventArgs(quest);
        if (quest.Complete && OnQuestCompleted.IsHeard) OnQuestCompleted.Raise(this, args);
        else OnQuestProgress.Raise(this, args);
    }

    /// <summary>What an objective has reached, also if the player is still to be told.</summary>
    public int SureProgress(QuestObjective quest) => Math.Max(quest.Progress, sureProgress[quest.Index]);

    /// <summary>How far the player is, also if he came so far before he was asked, and is still to see it count.</summary>
    public int Reached(QuestObjective quest) => Math.Max(quest.ProgressAlready, SureProgress(quest));

    /// <summary>True if nothing is left to do, so that nobody need show him the way.</summary>
    public bool IsDone(QuestObjective quest) => quest.Complete || Reached(quest) >= quest.requiredProgress;

    /// <summary>
    /// For what has happened, but is told only when the player has eyes for it. If the game is cut off before, it has counted at the next start.
    /// </summary>
    public void CountInAdvance(QuestObjective quest, int quantity)
    {
        sureProgress[quest.Index] = quantity;
        Preferences.Plain.SetInts(PrefsPrefix + SURE_PROGRESS, sureProgress);
    }

    public void SetCurrentQuestsAndCheckProgress() => SetCurrentQuestList(false);

    public void RaiseOnNewQuests()
    {
        begun = null;
        OnNewQuests.Raise(this, EventArgs.Empty);
    }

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

    /// <summary>The objective that was the first of its group when the game was saved has another place in it by now. The others keep their order.</summary>
    protected void MoveFirstTo(int place)
    {
        if (place is <= 0 or >= MAX_QUESTS_PER_LEVEL || reqQuantities[place] == EMPTY_QUEST) return;

        foreach (var (key, saved) in (ReadOnlySpan<(string, int[])>)[(QUEST_REQ_QUANTITY, reqQuantities), (CURRENT_PROGRESS, currentProgress), (SURE_PROGRESS, sureProgress)])
        {
            int first = saved[0];
            Array.Copy(saved, 1, saved, 0, place);
            saved[place] = first;
            Preferences.Plain.SetInts(PrefsPrefix + key, saved);
        }
    }

    /// <summary>Deletes the saved progress, so that the next group starts from its beginning.</summary>
    public void ClearQuestPrefs()
    {
        PreferencesUtility.ClearIntArray(reqQuantities, PrefsPrefix + QUEST_REQ_QUANTITY, EMPTY_QUEST);
        PreferencesUtility.ClearIntArray(currentProgress, PrefsPrefix + CURRENT_PROGRESS, EMPTY_QUEST);
        PreferencesUtility.ClearIntArray(sureProgress, PrefsPrefix + SURE_PROGRESS, EMPTY_QUEST);
    }
}
