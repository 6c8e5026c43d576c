namespace PexloGames;

/// <summary>A tutorial whose steps are components in a scene.</summary>
public class InSceneTutorial : Component, ITutorial, IInSceneTutorial
{
    public TutorialStepHost[] tutorialSteps = [];

    /// <summary>Buttons that some steps disable.</summary>
    public Button[] buttonsToDeactivate = [];

    (ViewNames View, Action Begin)? awaited;

    public Signal TutorialFinished { get; } = new();

    public virtual IReadOnlyList<ITutorialStep> TutorialSteps => tutorialSteps;
    public virtual bool RunDisableUIElements => false;

    public virtual void StartTutorial() => TutorialManager.Instance?.RunTutorial(this, 0);
    public virtual void Enable() => Enabled = true;

    public virtual void Disable()
    {
        StopWaiting();
        Enabled = false;
    }

    public virtual void RaiseTutorialFinished()
    {
        StopListening();
        TutorialFinished.Raise();
    }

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

    /// <summary>The present step, or -1 while this tutorial does not run.</summary>
    protected int Step => TutorialManager.Instance is { } manager && manager.currentTutorial == this ? manager.currentStep : -1;

    /// <summary>Leaves the present step, because what the player has done calls for another one.</summary>
    protected void GoTo(int step)
    {
        tutorialSteps[Step].UnsubscribeEvents();
        TutorialManager.Instance?.RunTutorial(this, step);
    }

    /// <summary>Runs the action when the view is shown, or now if it is open already.</summary>
    protected void WhenShown(ViewNames view, Action begin)
    {
        if (MainSceneUIManager.Instance is not { } ui) return;

        StopWaiting();
        if (PlayerScreen.IsShowingView(view))
        {
            begin();
            return;
        }
        awaited = (view, begin);
        Hear(ui.OnViewChanged, BeginIfShown);
    }

    /// <summary>Called at the end, even if the player has not finished the tutorial.</summary>
    protected virtual void StopListening() => StopWaiting();

    void StopWaiting()
    {
        Unhear(MainSceneUIManager.Instance?.OnViewChanged, BeginIfShown);
        awaited = null;
    }

    void BeginIfShown(ViewNames? previous, ViewNames? shown)
    {
        if (awaited is not { } waiting || shown != waiting.View) return;

        StopWaiting();
        waiting.Begin();
    }
}
