/*
 * Gives other code the steps of a tutorial as a read-only list.
 */
namespace PexloGames;

public partial class TutorialScriptable
{
    public IReadOnlyList<TutorialStepScriptable> TutorialStepList => tutorialStepScriptables;
}
