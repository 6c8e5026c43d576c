namespace PexloGames;

public partial class StateMachine
{
    /// <summary>The number of the state that was entered last.</summary>
    public int GetActiveState() => activeStateIndex;
}
