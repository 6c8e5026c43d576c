namespace PexloGames;

/// <summary>Switches the main scene between the opening story and normal play.</summary>
public sealed class GameStateMachine : StateMachine
{
    public GameStateMachineDictionary gameStateMachineDictionary = [];

    public void GoToState(GameStateName name) => GoToState((int)name);
    public GameStateName GetActiveStateName() => (GameStateName)GetActiveState();
    public GameState? GetState(GameStateName name) => states.GetValueOrDefault((int)name) as GameState;

    protected override void OnCreated()
    {
        states = [];
        foreach (var (name, state) in gameStateMachineDictionary) states[(int)name] = state;
        base.OnCreated();
    }
}
