namespace PexloGames;

/// <summary>Something in a scene that a step can wait for.</summary>
public interface IInSceneTutorial : IComponent
{
    event Action? TutorialFinished;

    void StartTutorial();
    void Enable();
    void Disable();
}
