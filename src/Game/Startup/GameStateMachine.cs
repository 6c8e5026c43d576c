namespace PexloGames;

/// <summary>Switches the main scene between the opening story and normal play.</summary>
public sealed partial class GameStateMachine : StateMachine
{
    public GameStateMachineDictionary gameStateMachineDictionary = [];

    public void GoToState(GameStateName name) => GoToState((int)name);

    protected override void OnCreated()
    {
        states = [];
        foreach (var (name, state) in gameStateMachineDictionary) states[(int)name] = state;
        base.OnCreated();
    }
}
