namespace PexloGames;

/// <summary>A state with a beginning, an update per frame and an end.</summary>
public interface IState
{
    void StartState();
    void StateUpdate();
    void StateEnd();
}
