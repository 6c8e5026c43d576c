namespace PexloGames;

/// <summary>A tutorial whose steps are in the scene, beside what they are about.</summary>
public class InSceneTutorial : Component, ITutorial, IInSceneTutorial
{
    public TutorialStepHost[] tutorialSteps = [];

    /// <summary>They cannot be pressed while it wants them off.</summary>
    public Button[] buttonsToDeactivate = [];

    public event Action? TutorialFinished;

    public virtual IReadOnlyList<ITutorialStep> TutorialSteps => tutorialSteps;
    public virtual bool RunDisableUIElements => false;

    public virtual void StartTutorial() => TutorialManager.Instance?.RunTutorial(this, 0);
    public virtual void Enable() => Enabled = true;
    public virtual void Disable() => Enabled = false;
    public virtual void RaiseTutorialFinished() => TutorialFinished?.Invoke();

    [ByName] public void StartQuestArrows() => Objects.First<ActiveQuestManager>()?.PerformGoToForActiveQuest();

    [ByName]
    public void DisableButtonsToDeactivate()
    {
        foreach (var button in buttonsToDeactivate) button.Collider.Enabled = false;
    }

    [ByName]
    public void EnableAllDeactivatedButtons()
    {
        foreach (var button in buttonsToDeactivate) EnableDeactivatedButton(button);
    }

    public void EnableDeactivatedButton(Button button) => button.Collider.Enabled = true;
}
