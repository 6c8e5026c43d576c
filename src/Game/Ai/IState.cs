namespace PexloGames;

/// <summary>Something that goes on for a while: it begins, goes on every frame, and ends.</summary>
public interface IState
{
    void StartState();
    void StateUpdate();
    void StateEnd();
}
