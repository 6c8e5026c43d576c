namespace PexloGames;

/// <summary>An object in a scene that a tutorial step can wait for.</summary>
public interface IInSceneTutorial : IComponent
{
    Signal TutorialFinished { get; }

    void StartTutorial();
    void Enable();
    void Disable();
}
