namespace PexloGames;

/// <summary>Shortcuts to the local player and his dinosaurs, and constants that many parts of the game share.</summary>
public static partial class Game
{
    public const float PLAYER_HP_PER_LEVEL = 20;
    public const float PLAYER_DAMAGE_PER_LEVEL = 0;
    public const float AI_BASE_HP_SCALE = 0.3f;
    public const float AI_HP_PER_LEVEL = 80;
    public const float AI_BASE_DAMAGE_SCALE = 0.4f;
    public const float AI_DAMAGE_PER_LEVEL = 5;

    const int rankAfterBattleTutorial = 3;

    public static Rider? LocalRider => PlayerSpawner.instance?.localPlayerRiderScript.Alive();
    public static Dino? CurrentMountedDino => LocalRider?.MountedDino.Alive();
    public static BattleEntity? LocalDinoBattleEntity => CurrentMountedDino?.battleEntity.Alive();

    /// <summary>The dinosaur that he rides, or the last one he rode if it is still outside.</summary>
    public static Dino? CurrentOutOfHabitatDino =>
        CurrentMountedDino ?? (LocalRider?.lastMountedDino is { OutOfHabitat: true } last ? last : null);

    public static bool IsPlayerAtHome => EnvironmentSceneChanger.instance?.PlayerIsInBaseScene() == true;

    public static bool InBattleTutorial() => NetworkRoomInfo.IsStoryRoom && OversightModel.Instance?.PlayerXpBank.PlayerLevel < rankAfterBattleTutorial;
}
