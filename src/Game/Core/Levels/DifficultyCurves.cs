using System.Collections.Immutable;

namespace PexloGames;

/// <summary>The tables that decide how fast the player and the dinosaurs progress.</summary>
public static partial class DifficultyCurves
{
    /// <summary>For each level assets/DinoLevelProgressionData says how much food its defeat gives.</summary>
    public const int MIN_DINO_LEVEL = 1, MAX_DINO_LEVEL = 30;
    public const int MIN_EVO_LEVEL = 1, MAX_EVO_LEVEL = 3;
    public const int DINO_LEVEL_REQ_TO_PLAY_AS_WILD = 10;
    public const int MIN_FOOD_COST_PER_FEED = 50, MAX_NUM_CLICKS_TO_LEVEL_UP = 5;
    public const int LOGIN_FOOD_REWARD = 50, VISIT_PAGE_FOOD_REWARD = 50, FREE_FOOD_REWARD = 300;

    /// <summary>The total experience at which each level begins, from level 1.</summary>
    public static readonly ImmutableArray<int> XPandLevelCurve = [.. Enumerable.Range(0, MAX_DINO_LEVEL).Select(k => 25 * k * (k + 1))];

    public static readonly ImmutableArray<int> DinoLevelLimitPerEvolution = [10, 20, MAX_DINO_LEVEL];

    // All tables below begin with the player's rank 1.
    public static readonly ImmutableArray<int> XpPerQuestAtPlayerLevel =
    [
        10, 20, 30, 40, 50, 60, 70, 80, 90, 100,
        120, 140, 160, 180, 200, 220, 240, 260, 280, 300,
        340, 380, 420, 460, 500, 550, 600, 650, 700, 750,
        800, 850, 900,
    ];

    public static readonly ImmutableArray<int> PlayerLevelGoldRewards =
    [
        0, 200, 200, 250, 300, 325, 350, 375, 400, 425,
        450, 500, 550, 600, 650, 700, 750, 800, 850, 900,
        950, 1000, 1050, 1100, 1150, 1200, 1250, 1300, 1350, 1400,
        1450, 1500, 1550, 1600,
    ];

    public static readonly ImmutableArray<int> PlayerLevelGemRewards =
    [
        0, 1, 1, 1, 1, 1, 1, 1, 2, 2,
        2, 2, 2, 2, 2, 3, 3, 3, 3, 3,
        3, 4, 4, 4, 4, 4, 4, 4, 5, 5,
        5, 5, 5, 5,
    ];

    public static readonly int MAX_PLAYER_LEVEL = XpPerQuestAtPlayerLevel.Length;

    public static int GetXpPerQuest(int playerLevel) => XpPerQuestAtPlayerLevel[playerLevel - 1];

    /// <summary>The price in gems for skipping a wait of this length.</summary>
    public static int CalcGemSkipCost(float minutes) => Math.Max((int)MathF.Ceiling((float)Math.Log(minutes * minutes, 3)), 1);
}
