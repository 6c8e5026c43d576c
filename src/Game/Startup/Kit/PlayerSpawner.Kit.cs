/*
 * Reports whether the player is at home and switches the local pawn's agent, if there is a pawn.
 */
namespace PexloGames;

public partial class PlayerSpawner
{
    public bool playerInBase => Game.IsPlayerAtHome;

    public void EnableNavMeshAgent(bool enable) => localPlayerJoyPawn?.EnableAgent(enable);
}
