/*
 * Converts between GameStateName and the int keys of states; a missing key gives null.
 */
namespace PexloGames;

public partial class GameStateMachine
{
    public GameStateName GetActiveStateName() => (GameStateName)GetActiveState();
    public GameState? GetState(GameStateName name) => states.GetValueOrDefault((int)name) as GameState;
}
