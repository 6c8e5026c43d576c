namespace PexloGames;

/// <summary>Publishes the player's rank and the evolution of his dinosaur to the others in the room.</summary>
public sealed partial class PlayerNetProperties : Component
{
    const string PLAYER_LEVEL_KEY = "PlayerLevel";

    OversightModel? oversightModel;

    static void UpdatePlayerLevelProperty(object? sender, IntIdEventArgs args) => Net.LocalPlayer.Properties.Set(PLAYER_LEVEL_KEY, args.ID);

    protected override void OnCreated() => oversightModel = Objects.First<OversightModel>();

    protected override void OnStarted()
    {
        if (oversightModel.Alive()?.PlayerXpBank is not { } bank) return;

        Net.LocalPlayer.Properties.Set(PLAYER_LEVEL_KEY, bank.PlayerLevel);
        Hear(bank.PlayerLevelChanged, UpdatePlayerLevelProperty);
    }
}
