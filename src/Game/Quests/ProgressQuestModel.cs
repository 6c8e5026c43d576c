using System.Globalization;

namespace PexloGames;

/// <summary>The player's progress in the story: the current group within his rank, and the change to the next one.</summary>
public sealed partial class ProgressQuestModel : QuestModel
{
    public const string PREFS_PREFIX_STRING = "Prog";
    public const string PROG_QUEST_GROUP_INDEX_KEY = "ProgQuestGroupIndex";

    /// <summary>The group's number and its first task.</summary>
    const string groupNameKey = "ProgQuestGroupName";

    readonly ProgressQuestsList progressQuestsList;
    LevelQuestList currentRankQuestList = new();
    QuestData? currentQuestData;

    public ProgressQuestModel(ProgressQuestsList progressQuestsList)
    {
        this.progressQuestsList = progressQuestsList;
        Bank.PlayerLevelChanged.Add(OnLevelUp); // before the group is loaded, because the game may have closed between its last objective and the new rank
        FindSavedGroup();
        SetCurrentQuestList(resetActivations: true); // activations of an earlier main scene ended with it
        Bank.InitialiseXP(GetNumCompletedQuests(), currentRankQuestList.GetNumberOfQuests());
    }

    /// <summary>The index of the current group within the player's rank.</summary>
    public int CurrentLevelQuestIndex { get; private set; }

    /// <summary>What a bar of the rank shows as its end. The last objective of the story cannot be done, so the player does not miss it.</summary>
    public int XpToEarn => Bank.TotalXpForLevel - DifficultyCurves.GetXpPerQuest(Bank.PlayerLevel)
        * currentRankQuestList.levelQuests.Sum(static group => group.questObjectives.Count(static quest => !quest.IsCounted));

    protected override string PrefsPrefix => PREFS_PREFIX_STRING;

    static PlayerXpBank Bank => OversightModel.Instance.PlayerXpBank;

    int GroupCount => currentRankQuestList.levelQuests.Length;
    bool HasBegun => reqQuantities[0] != EMPTY_QUEST;

    public LevelQuestList GetCurrentRankQuestList() => currentRankQuestList;

    /// <summary>Null if the player's rank is beyond the end of the story.</summary>
    public QuestData? GetCurrentQuestGroup()
    {
        if (GroupCount == 0 || CurrentLevelQuestIndex < GroupCount) return currentRankQuestList.levelQuests.ElementAtOrDefault(CurrentLevelQuestIndex);

        Debug.LogError($"There are no quests corresponding to level {CurrentLevelQuestIndex} using max index {GroupCount - 1}");
        return currentRankQuestList.levelQuests[^1];
    }

    public QuestObjective? GetCurrentQuestObjective() => GetCurrentQuestGroup()?.questObjectives.FirstOrDefault();

    /// <summary>Counts the objectives of all groups in the rank, not only of the current one.</summary>
    public override int GetNumCompletedQuests() =>
        currentRankQuestList.levelQuests.Take(CurrentLevelQuestIndex).Sum(static group => group.questObjectives.Length) + base.GetNumCompletedQuests();

    public override void SetCurrentQuestList(bool resetActivations)
    {
        currentQuestList = [];
        CurrentLevelQuestIndex = Preferences.Protected.GetInt(PROG_QUEST_GROUP_INDEX_KEY);
        if (progressQuestsList.questListForEachLevel.Length < currentPlayerLevel)
        {
            currentRankQuestList = new LevelQuestList();
            return;
        }
        currentRankQuestList = progressQuestsList.questListForEachLevel[currentPlayerLevel - 1];
        if (GroupCount == 0) return;

        CurrentLevelQuestIndex = Math.Clamp(CurrentLevelQuestIndex, 0, GroupCount - 1);
        currentQuestData = currentRankQuestList.levelQuests[CurrentLevelQuestIndex];
        currentQuestList = currentQuestData.questObjectives;
        Preferences.Protected.SetText(groupNameKey, NameOf(CurrentLevelQuestIndex, currentQuestList.FirstOrDefault()));
        Log.Info($"Rank {currentPlayerLevel}. The player is to: {string.Join(", ", currentQuestList.Select(static quest => quest.AssetName))}");
        foreach (var done in currentRankQuestList.levelQuests.Take(CurrentLevelQuestIndex).SelectMany(static group => group.questObjectives))
            done.Progress = done.requiredProgress;

        if (resetActivations) ResetCurrentQuestActivations();
        PerformLastingActivations();
        BeginOrGoOn(currentQuestData);
        if (CurrentQuestsAreComplete() && StoryPlay.GoesOn) LoadNextQuestGroup();
    }

    /// <summary>Called when the player has entered an area. If he comes from a match, the current group may have been completed on the way there.</summary>
    public void GoOn()
    {
        if (!StoryPlay.GoesOn || currentQuestData is not { } group || currentQuestList.Count == 0) return;

        if (CurrentQuestsAreComplete())
        {
            Bank.InitialiseXP(GetNumCompletedQuests(), currentRankQuestList.GetNumberOfQuests());
            LoadNextQuestGroup();
        }
        else if (!HasBegun)
        {
            BeginOrGoOn(group);
            RaiseOnNewQuests();
        }
    }

    public void LoadNextQuestGroup()
    {
        if (CurrentLevelQuestIndex + 1 >= GroupCount && currentRankQuestList.levelQuests.All(static group => group.QuestsCompleted()))
        {
            FinishRank();
            return;
        }
        ClearQuestPrefs();
        StopGroupActivations();
        CurrentLevelQuestIndex = CurrentLevelQuestIndex + 1 < GroupCount ? CurrentLevelQuestIndex + 1 : 0;
        Preferences.Protected.SetInt(PROG_QUEST_GROUP_INDEX_KEY, CurrentLevelQuestIndex);
        SetCurrentQuestsAndCheckProgress();
        RaiseOnNewQuests();
    }

    /// <summary>Starts a group of the rank from its beginning. It may also be the current one.</summary>
    public void SetCurrentQuestGroupIndex(int value)
    {
        if (value < CurrentLevelQuestIndex)
            foreach (var undone in currentRankQuestList.levelQuests.Take(CurrentLevelQuestIndex).SelectMany(static group => group.questObjectives))
                undone.Progress = 0;
        if (value != CurrentLevelQuestIndex) StopGroupActivations();
        CurrentLevelQuestIndex = value;
        Preferences.Protected.SetInt(PROG_QUEST_GROUP_INDEX_KEY, value);
        ClearQuestPrefs();
        SetCurrentQuestsAndCheckProgress();
        RaiseOnNewQuests();
    }

    /// <summary>Runs the activations of the rank and the repeatable ones of the group. Those that ran already since their last reset do nothing.</summary>
    public void PerformLastingActivations()
    {
        if (GroupCount == 0) return;

        PerformQuestActivations(currentRankQuestList.questActivations);
        PerformQuestActivations(currentQuestData?.repeatableQuestActivations ?? []);
    }

    /// <summary>
    /// Whoever has used up what his present task takes gets it again if it came with the task: he could not go on without it. False if he has got nothing.
    /// </summary>
    public bool GiveWhatTaskTakes(IEnumerable<Supply> things) => things.Count(GiveAgain) > 0;

    /// <summary>True if the player would be given so much of it again.</summary>
    public bool Replaces(Supply supply, int amount) => StoryPlay.GoesOn && GiftThatReplaces(supply)?.amountToAdd >= amount;

    GiveSupplyActivation? GiftThatReplaces(Supply supply) =>
        (currentQuestData?.repeatableQuestActivations ?? []).Concat(currentQuestData?.onceOnlyQuestActivations ?? []).OfType<GiveSupplyActivation>()
            .FirstOrDefault(gift => gift.Replaces(supply));

    /// <summary>Whoever has lost the only dinosaur with which he can do his task gets the one that came with it again.</summary>
    public void GiveDinoAgain()
    {
        foreach (var gift in currentQuestData?.onceOnlyQuestActivations.OfType<AddDinoActivation>().Where(static gift => gift.onlyIfNone) ?? [])
        {
            gift.ResetActivation();
            gift.Activate();
        }
    }

    bool GiveAgain(Supply supply)
    {
        if (!StoryPlay.GoesOn || GiftThatReplaces(supply) is not { } gift) return false;

        gift.ResetActivation();
        gift.Activate();
        Tell.Player("Tobin has packed you some more");
        return true;
    }

    public void ResetCurrentQuestActivations()
    {
        Debug.Log("Resetting activations");
        foreach (var activation in currentRankQuestList.questActivations) activation.ResetActivation();
        foreach (var activation in currentQuestData?.repeatableQuestActivations ?? []) activation.ResetActivation();
    }

    /// <summary>The rank may have got new groups since the game was saved. Then the player goes on with the one that he had, wherever it stands now.</summary>
    void FindSavedGroup()
    {
        if (progressQuestsList.questListForEachLevel.ElementAtOrDefault(currentPlayerLevel - 1) is not { levelQuests: var groups }) return;

        int saved = Preferences.Protected.GetInt(PROG_QUEST_GROUP_INDEX_KEY);
        string name = Preferences.Protected.GetText(groupNameKey);
        bool isNamed = name.StartsWith(string.Create(CultureInfo.InvariantCulture, $"{saved} ")); // or an older version, which wrote no names, has gone on since
        int now = isNamed ? Array.FindIndex(groups, group => PlaceOfFirst(group) >= 0)
            : groups.Index().Where(static group => !group.Item.cameLater).Select(static group => group.Index).Skip(saved).FirstOrDefault(-1);
        if (isNamed && now >= 0) MoveFirstTo(PlaceOfFirst(groups[now]));
        if (now < 0 || now == saved) return;

        Preferences.Protected.SetInt(PROG_QUEST_GROUP_INDEX_KEY, now);
        QuestDialogueHandler.Renumber(saved, now);

        int PlaceOfFirst(QuestData group) => Array.FindIndex(group.questObjectives, quest => NameOf(saved, quest) == name);
    }

    static string NameOf(int index, QuestObjective? first) => string.Create(CultureInfo.InvariantCulture, $"{index} {first?.AssetName}");

    void OnLevelUp(object? sender, IntIdEventArgs args)
    {
        ClearQuestPrefs();
        StopGroupActivations();
        CurrentLevelQuestIndex = 0;
        currentPlayerLevel = args.ID;
        Preferences.Protected.SetInt(PROG_QUEST_GROUP_INDEX_KEY, 0);
        OversightModel.Instance.GrantLevelUpRewards(args.ID);
        StopActivations(currentRankQuestList.questActivations);
        SetCurrentQuestsAndCheckProgress();
        RaiseOnNewQuests();
        Bank.InitialiseXP(0, currentRankQuestList.GetNumberOfQuests());
    }

    /// <summary>
    /// For a new group, runs the once-only activations and saves the progress. For a known group, loads the saved progress. No group
    /// begins during a match.
    /// </summary>
    void BeginOrGoOn(QuestData group)
    {
        if (HasBegun)
            foreach (var activation in group.onceOnlyQuestActivations) activation.GoOn();
        for (int i = 0; i < currentQuestList.Count; i++)
        {
            var quest = currentQuestList[i];
            quest.Index = i;
            if (reqQuantities[i] != EMPTY_QUEST)
            {
                quest.Progress = currentProgress[i] >= reqQuantities[i] ? quest.requiredProgress : currentProgress[i]; // it may ask for more by now
                continue;
            }
            if (!StoryPlay.GoesOn) continue;

            if (!HasBegun) PerformQuestActivations(group.onceOnlyQuestActivations); // it may have begun with fewer objectives, in an earlier version
            foreach (var fresh in currentQuestList)
                fresh.Progress = Math.Max(fresh.Progress, Math.Min(fresh.ProgressAlready, fresh.requiredProgress - 1)); // the last step he is to see
            SaveCurrentQuestsToPrefs();
        }
    }

    /// <summary>Gives the rank again if all groups are done but the rank was not saved. At the highest rank nothing happens.</summary>
    void FinishRank()
    {
        int all = currentRankQuestList.GetNumberOfQuests();
        Bank.InitialiseXP(all, all);
        Bank.AddPlayerXP(0);
    }

    void PerformQuestActivations(QuestActivation[] activations)
    {
        foreach (var activation in activations)
            if (!IsOver(activation)) activation.Activate();
    }

    private partial bool IsOver(QuestActivation activation);

    void StopGroupActivations()
    {
        StopActivations(currentQuestData?.onceOnlyQuestActivations ?? []);
        StopActivations(currentQuestData?.repeatableQuestActivations ?? []);
    }

    static void StopActivations(QuestActivation[] activations)
    {
        foreach (var activation in activations) activation.StopActivation();
    }
}
