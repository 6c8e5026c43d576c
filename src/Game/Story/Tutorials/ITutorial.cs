namespace PexloGames;

/// <summary>A tutorial with one or more steps.</summary>
public interface ITutorial
{
    IReadOnlyList<ITutorialStep> TutorialSteps { get; }

    /// <summary>True if parts of the interface are disabled while it runs.</summary>
    bool RunDisableUIElements { get; }
}
