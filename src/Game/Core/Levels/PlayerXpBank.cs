namespace PexloGames;

/// <summary>The player's rank and the experience towards the next one.</summary>
public sealed class PlayerXpBank
{
    public const string PLAYER_LEVEL_KEY = "PlayerLevel";
    public const string FIRST_LOGIN_AFTER_QUEST_FIX = "FirstLoginAfterQuestFix";
    public static readonly int MAX_PLAYER_LEVEL = DifficultyCurves.MAX_PLAYER_LEVEL;

    // An older version had another chain of quests. A save that is further along begins again at the first quests that are new.
    const int highestRankBeforeFix = 10, questGroupAfterFix = 6;

    public PlayerXpBank()
    {
        PlayerLevel = 1;
        PlayerLevel = Preferences.Protected.GetInt(PLAYER_LEVEL_KEY, 1);
        if (Preferences.Protected.GetBool(FIRST_LOGIN_AFTER_QUEST_FIX, true)) GoBackToChangedQuests();
        TotalXpForLevel = DifficultyCurves.GetXpPerQuest(PlayerLevel);
    }

    /// <summary>Raised after every change of experience or rank.</summary>
    public Signal PlayerXPValueChanged { get; } = new();

    /// <summary>Raised with the new rank.</summary>
    public Signal<object?, IntIdEventArgs> PlayerLevelChanged { get; } = new();

    public int PlayerLevel
    {
        get;
        set => field = value < 1 ? field : Math.Min(value, MAX_PLAYER_LEVEL);
    }

    public int CurrentXpForLevel { get; private set; }
    public int TotalXpForLevel { get; private set; }

    /// <summary>Fills the bar from the quests of a rank. A rank without quests has a full bar.</summary>
    public void InitialiseXP(int questsCompleted, int totalQuests)
    {
        int perQuest = DifficultyCurves.GetXpPerQuest(PlayerLevel);
        (CurrentXpForLevel, TotalXpForLevel) = totalQuests < 1 ? (perQuest, perQuest) : (questsCompleted * perQuest, totalQuests * perQuest);
    }

    /// <summary>Adds experience and gains at most one rank. After a new rank the bar stays full until its quests are known.</summary>
    public void AddPlayerXP(int xpToAdd)
    {
        if (xpToAdd < 0) return;

        CurrentXpForLevel += xpToAdd;
        if (CurrentXpForLevel >= TotalXpForLevel && PlayerLevel < MAX_PLAYER_LEVEL)
        {
            PlayerLevel++;
            TellRank();
        }
        PlayerXPValueChanged.Raise();
    }

    public void DevSetPlayerLevel(int level)
    {
        PlayerLevel = level;
        TellRank();
        PlayerXPValueChanged.Raise();
    }

    void TellRank()
    {
        Preferences.Protected.SetInt(PLAYER_LEVEL_KEY, PlayerLevel);
        PlayerLevelChanged.Raise(this, new IntIdEventArgs(PlayerLevel));
    }

    void GoBackToChangedQuests()
    {
        if (PlayerLevel > highestRankBeforeFix)
        {
            Debug.LogError("Player level exceeding allowed limit - Setting back to 10");
            PlayerLevel = highestRankBeforeFix;
            Preferences.Protected.SetInt(PLAYER_LEVEL_KEY, PlayerLevel);
            Preferences.Protected.SetInt(ProgressQuestModel.PROG_QUEST_GROUP_INDEX_KEY, questGroupAfterFix);
        }
        Preferences.Protected.SetBool(FIRST_LOGIN_AFTER_QUEST_FIX, false);
    }
}
