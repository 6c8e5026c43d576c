namespace PexloGames;

/// <summary>The player's rank, and the experience gathered for the next one.</summary>
public sealed class PlayerXpBank
{
    public const string PLAYER_LEVEL_KEY = "PlayerLevel";
    public const string FIRST_LOGIN_AFTER_QUEST_FIX = "FirstLoginAfterQuestFix";
    public static readonly int MAX_PLAYER_LEVEL = DifficultyCurves.MAX_PLAYER_LEVEL;

    // The chain of quests was changed once; who had come further begins again where the new ones do.
    const int highestRankBeforeFix = 10, questGroupAfterFix = 6;

    public PlayerXpBank()
    {
        PlayerLevel = 1;
        PlayerLevel = Preferences.Protected.GetInt(PLAYER_LEVEL_KEY, 1);
        if (Preferences.Protected.GetBool(FIRST_LOGIN_AFTER_QUEST_FIX, true)) GoBackToChangedQuests();
        TotalXpForLevel = DifficultyCurves.GetXpPerQuest(PlayerLevel);
    }

    /// <summary>After every change of experience or rank.</summary>
    public event Action? PlayerXPValueChanged;

    /// <summary>With the new rank.</summary>
    public event EventHandler<IntIdEventArgs>? PlayerLevelChanged;

    public int PlayerLevel
    {
        get;
        set => field = value < 1 ? field : Math.Min(value, MAX_PLAYER_LEVEL);
    }

    public int CurrentXpForLevel { get; private set; }
    public int TotalXpForLevel { get; private set; }

    /// <summary>The bar of a rank without quests is full.</summary>
    public void InitialiseXP(int questsCompleted, int totalQuests)
    {
        int perQuest = DifficultyCurves.GetXpPerQuest(PlayerLevel);
        (CurrentXpForLevel, TotalXpForLevel) = totalQuests < 1 ? (perQuest, perQuest) : (questsCompleted * perQuest, totalQuests * perQuest);
    }

    /// <summary>At most one rank at a time. The bar stays full until the quests of the new rank are known.</summary>
    public void AddPlayerXP(int xpToAdd)
    {
        if (xpToAdd < 0) return;

        CurrentXpForLevel += xpToAdd;
        if (CurrentXpForLevel >= TotalXpForLevel && PlayerLevel < MAX_PLAYER_LEVEL)
        {
            PlayerLevel++;
            TellRank();
        }
        PlayerXPValueChanged?.Invoke();
    }

    public void DevSetPlayerLevel(int level)
    {
        PlayerLevel = level;
        TellRank();
        PlayerXPValueChanged?.Invoke();
    }

    void TellRank()
    {
        Preferences.Protected.SetInt(PLAYER_LEVEL_KEY, PlayerLevel);
        PlayerLevelChanged?.Invoke(this, new IntIdEventArgs(PlayerLevel));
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
