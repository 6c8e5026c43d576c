namespace PexloGames;

/// <summary>Shortcuts to the local player and his dinosaurs, and constants that many parts of the game share.</summary>
public static class Game
{
    public const float PLAYER_HP_PER_LEVEL = 20;
    public const float PLAYER_DAMAGE_PER_LEVEL = 0;
    public const float AI_BASE_HP_SCALE = 0.3f;
    public const float AI_HP_PER_LEVEL = 80;
    public const float AI_BASE_DAMAGE_SCALE = 0.4f;
    public const float AI_DAMAGE_PER_LEVEL = 5;

    const int rankAfterBattleTutorial = 3;

    // The list of areas says at which rank and quest each one opens.
    public static int SNOW_PVP_UNLOCK_RANK => Snow.opensInMatches.X;
    public static int SNOW_PVP_UNLOCK_QUEST_INDEX => Snow.opensInMatches.Y;
    public static int SNOW_STORY_UNLOCK_RANK => Snow.opensInStory.X;
    public static int SNOW_STORY_UNLOCK_QUEST_INDEX => Snow.opensInStory.Y;

    public static Rider? LocalRider => PlayerSpawner.instance?.localPlayerRiderScript.Alive();
    public static Dino? CurrentMountedDino => LocalRider?.MountedDino.Alive();
    public static BattleEntity? LocalDinoBattleEntity => CurrentMountedDino?.battleEntity.Alive();

    /// <summary>The dinosaur that he rides, or the last one he rode if it is still outside.</summary>
    public static Dino? CurrentOutOfHabitatDino =>
        CurrentMountedDino ?? (LocalRider?.lastMountedDino is { OutOfHabitat: true } last ? last : null);

    public static bool IsPlayerAtHome => EnvironmentSceneChanger.instance?.PlayerIsInBaseScene() == true;

    public static bool InBattleTutorial() => NetworkRoomInfo.IsStoryRoom && OversightModel.Instance?.PlayerXpBank.PlayerLevel < rankAfterBattleTutorial;

    static AreaData Snow => AreaProgressionData.Instance[AreaKey.Snow];
}
