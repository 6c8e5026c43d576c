namespace PexloGames;

/// <summary>Teaches one thing, step by step.</summary>
public interface ITutorial
{
    IReadOnlyList<ITutorialStep> TutorialSteps { get; }

    /// <summary>While it runs, parts of the interface stay off.</summary>
    bool RunDisableUIElements { get; }
}
