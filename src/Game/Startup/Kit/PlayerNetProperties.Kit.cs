/*
 * Remembers the current wolf and shares its evolution level through the local player's network
 * properties, where the static getters read the values of any player.
 */
namespace PexloGames;

public partial class PlayerNetProperties
{
    const string WOLF_EVOLUTION_KEY = "CurrentWolfEvolution";

    public PlayerDino? currentWolf { get; private set; }

    public void SetCurrentWolf(PlayerDino wolf)
    {
        currentWolf = wolf;
        // The property holds only the level of this moment, so a later evolution needs another
        // call.
        UpdateCharacterEvolutionProperty(wolf);
    }

    public static void UpdateCharacterEvolutionProperty(PlayerDino character) =>
        Net.LocalPlayer.Properties.Set(WOLF_EVOLUTION_KEY, character.CurrentEvolutionLevel);

    public static int GetPlayerLevel(NetPlayer player) => player.Properties.GetWithin(PLAYER_LEVEL_KEY, 1, PlayerXpBank.MAX_PLAYER_LEVEL);
    public static int GetWolfEvolution(NetPlayer player) => player.Properties.GetWithin(WOLF_EVOLUTION_KEY, 0, DifficultyCurves.MAX_EVO_LEVEL);
}
