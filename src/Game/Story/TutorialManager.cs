/*
 * Registers itself on creation, so that callers reach it through Instance, which is null before
 * then. RunTutorial records the tutorial it is given in PreviouslyActiveTutorial and does not read
 * the starting step.
 */
namespace PexloGames;

/// <summary>Runs one tutorial at a time.</summary>
[Unfinished("there are no tutorials")]
public sealed class TutorialManager : Component
{
    static readonly PerGame<TutorialManager?> instance = new(() => null);

    public static TutorialManager? Instance => instance.Value.Alive();

    public ITutorial? PreviouslyActiveTutorial { get; private set; }

    public void RunTutorial(ITutorial tutorial, int startingStep) => PreviouslyActiveTutorial = tutorial;
    public void EndTutorial(bool enableUIElements, bool clearPreviousActveTutorial) { }

    protected override void OnCreated() => instance.Value = this;
}
