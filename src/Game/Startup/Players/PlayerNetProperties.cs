namespace PexloGames;

/// <summary>Publishes the player's rank and the evolution of his dinosaur to the others in the room.</summary>
public sealed class PlayerNetProperties : Component
{
    const string PLAYER_LEVEL_KEY = "PlayerLevel", WOLF_EVOLUTION_KEY = "CurrentWolfEvolution";

    OversightModel? oversightModel;

    public PlayerDino? currentWolf { get; private set; }

    public void SetCurrentWolf(PlayerDino wolf)
    {
        currentWolf = wolf;
        UpdateCharacterEvolutionProperty(wolf);
    }

    public static void UpdateCharacterEvolutionProperty(PlayerDino character) =>
        Net.LocalPlayer.Properties.Set(WOLF_EVOLUTION_KEY, character.CurrentEvolutionLevel);

    public static int GetPlayerLevel(NetPlayer player) => player.Properties.Get(PLAYER_LEVEL_KEY, 1);
    public static int GetWolfEvolution(NetPlayer player) => player.Properties.Get(WOLF_EVOLUTION_KEY, 0);

    static void UpdatePlayerLevelProperty(object? sender, IntIdEventArgs args) => Net.LocalPlayer.Properties.Set(PLAYER_LEVEL_KEY, args.ID);

    protected override void OnCreated() => oversightModel = Objects.First<OversightModel>();

    protected override void OnStarted()
    {
        if (oversightModel.Alive()?.PlayerXpBank is not { } bank) return;

        Net.LocalPlayer.Properties.Set(PLAYER_LEVEL_KEY, bank.PlayerLevel);
        bank.PlayerLevelChanged += UpdatePlayerLevelProperty;
    }

    protected override void OnDestroyed()
    {
        if (oversightModel.Alive()?.PlayerXpBank is { } bank) bank.PlayerLevelChanged -= UpdatePlayerLevelProperty;
    }
}
