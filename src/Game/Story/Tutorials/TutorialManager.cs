namespace PexloGames;

/// <summary>
/// Runs one tutorial at a time and shows the text and the marker of its current step, unless a page or popup covers them. Note that a
/// step can finish within its own StartStep.
/// </summary>
public sealed class TutorialManager : Component
{
    public const string UNLOCK_TUTORIAL_MESSAGE = "Get to Rank {RANK} to unlock this feature";

    /// <summary>From this rank, no part of the interface is disabled for beginners.</summary>
    public const int TUTORIAL_COMPLETE_LEVEL = 4;

    static readonly PerGame<TutorialManager?> instance = new(() => null);

    public TutorialUIUnit tutorialUIUnit = null!;
    public TutorialUIDisabler uiDisabler = null!;

    public Signal<ITutorialStep> TutorialStepComplete { get; } = new();

    public static TutorialManager? Instance => instance.Value.Alive();

    /// <summary>The last tutorial that was started, not counting those in scenes.</summary>
    public ITutorial? PreviouslyActiveTutorial { get; private set; }
    public ITutorial? currentTutorial { get; private set; }
    public int currentStep { get; private set; }
    public bool hiddenDueToPopup { get; private set; }
    public bool hiddenDueToView { get; private set; }

    public ITutorialStep? CurrentStep => currentTutorial?.TutorialSteps.ElementAtOrDefault(currentStep);
    public bool tutorialIsRunning => CurrentStep is not null;

    /// <summary>True while the player sees words that he has to agree to.</summary>
    public bool WaitsForAnswer => !hiddenDueToPopup && !hiddenDueToView && CurrentStep is ITutorialUIActionStep { UseOkButton: true };

    /// <summary>True if the lesson that the player sees tells him the same, or a part of it. It draws his eye then: that is his answer.</summary>
    public bool Says(string words)
    {
        const int fewestWords = 3; // two texts may share less by chance
        const float punch = 0.12f, punchSeconds = 0.5f;

        if (CurrentStep is not ITutorialUIStep { LabelText: { } lesson } || tutorialUIUnit.tutorialUILabel.Covered is null) return false;
        if (!words.Split('.', ',', ':').Any(part => part.Trim() is var said && said.Split(' ').Length >= fewestWords && lesson.Contains(said))) return false;

        if (tutorialUIUnit.tutorialUILabel.uILabel.Object.Parent is { } sheet && sheet.LocalScale == Vector3.One)
            sheet.PunchScale(new Vector3(punch), punchSeconds);
        return true;
    }

    public static bool IsBeginner => OversightModel.Instance.PlayerXpBank.PlayerLevel < TUTORIAL_COMPLETE_LEVEL;

    /// <summary>True for a beginner, who is told from which rank on he can do this.</summary>
    public static bool RefusesBeginner()
    {
        if (IsBeginner) Tell.Player(Terms.Say(UNLOCK_TUTORIAL_MESSAGE, ("RANK", TUTORIAL_COMPLETE_LEVEL)));
        return IsBeginner;
    }

    /// <summary>Starts a tutorial at the given step and ends the one that is running.</summary>
    public void RunTutorial(ITutorial? tutorialToRun, int startingStep)
    {
        if (CurrentStep is { } displaced)
        {
            Unhear(displaced.StepFinished, FinishStep);
            if (tutorialToRun is not InSceneTutorial) displaced.UnsubscribeEvents(); // otherwise it may be the one that waits for its end
        }
        if (tutorialToRun is null) return;

        currentStep = startingStep;
        currentTutorial = tutorialToRun;
        if (tutorialToRun.RunDisableUIElements) uiDisabler.DisableUIElements();
        if (tutorialToRun is TutorialScriptable ofStory)
            foreach (var earlier in ofStory.enableUiElementsActivatedIn)
                uiDisabler.EnableUIElementsForTutorial(earlier, ofStory.showEnabledUiElementsImmediately);
        if (tutorialToRun is not InSceneTutorial) PreviouslyActiveTutorial = tutorialToRun;
        RunCurrentStep();
    }

    /// <summary>Ends the running tutorial. One in a scene raises its event for the end even if it was not completed.</summary>
    public void EndTutorial(bool enableUIElements, bool clearPreviousActveTutorial)
    {
        var ended = currentTutorial;
        if (ended is InSceneTutorial inScene) inScene.RaiseTutorialFinished();
        foreach (var step in ended?.TutorialSteps ?? [])
        {
            step.UnsubscribeEvents();
            Unhear(step.StepFinished, FinishStep);
        }
        if (ended is not null) OversightModel.Instance.Alive()?.Object.Get<QuestDialogueHandler>()?.ResetHasPlayedDialogue();
        if (currentTutorial != ended) return; // a listener has started another tutorial

        currentTutorial = null;
        tutorialUIUnit.Hide();
        if (clearPreviousActveTutorial) PreviouslyActiveTutorial = null;
        if (enableUIElements) EnableUIElementsInWorld();
    }

    public void ShowUIForCurrentStep()
    {
        if (hiddenDueToPopup || hiddenDueToView || currentTutorial is null) return;

        if (CurrentStep is ITutorialUIStep step) ShowUIForStep(step);
        else tutorialUIUnit.Hide();
    }

    /// <summary>Shows the step's new text in the place of the old one.</summary>
    public void ChangeText(ITutorialUIStep step)
    {
        if (!hiddenDueToPopup && !hiddenDueToView && CurrentStep == step) tutorialUIUnit.tutorialUILabel.SetText(step.LabelText, step.LabelMaxWidth);
    }

    /// <summary>Updates text and marker after a change of the target. If the step is complete by now, the next one starts.</summary>
    public void ShowUIForStep(ITutorialUIStep step)
    {
        if (hiddenDueToPopup || hiddenDueToView || currentTutorial is null) return;

        tutorialUIUnit.StopTracking();
        if (CurrentStep is { IsComplete: true } done) RunNextStep(done);
        else tutorialUIUnit.ShowTutorialStep(step);
    }

    /// <summary>True for pages that need the whole screen.</summary>
    public bool HideTutorialUIForThisView(ViewNames? view) =>
        view is ViewNames.Settings or ViewNames.CharacterCustomizationView or ViewNames.MenuShop or ViewNames.HatchEggView or ViewNames.Abilities;

    protected override void OnCreated()
    {
        if (!instance.Claim(this)) Objects.Destroy(this);
    }

    protected override void OnStarted()
    {
        if (MainSceneUIManager.Instance is not { } ui) return;

        HearWhileOn(ui.OnViewChanged, FollowView);
        HearWhileOn(ui.PopupWindowShown, HideBelowPopup);
        HearWhileOn(ui.PopupWindowHidden, ShowAfterPopup);
    }

    void RunCurrentStep()
    {
        if (CurrentStep is not { } step) return;

        if (step is TutorialStepScriptable ofStory) uiDisabler.EnableUIElementsForStep(ofStory);
        HearWhileOn(step.StepFinished, FinishStep);
        step.StartStep();
        ShowUIForCurrentStep();
    }

    void FinishStep(ITutorialStep completedStep)
    {
        RunNextStep(completedStep);
        TutorialStepComplete.Raise(completedStep);
    }

    void RunNextStep(ITutorialStep completedStep)
    {
        if (currentTutorial is not { } tutorial) return;

        Unhear(completedStep.StepFinished, FinishStep);
        currentStep++;
        if (currentStep < tutorial.TutorialSteps.Count) RunCurrentStep();
        else EndTutorial(false, true);
    }

    void FollowView(ViewNames? previous, ViewNames? shown)
    {
        // A cutscene has disabled the whole interface. If no tutorial is going to enable it step by step, it is enabled here.
        if (previous == ViewNames.Cutscene && PreviouslyActiveTutorial is not { RunDisableUIElements: true }) uiDisabler.EnableAllUIElements();

        bool isCovered = HideTutorialUIForThisView(shown);
        if (isCovered == hiddenDueToView) return;

        hiddenDueToView = isCovered;
        if (!tutorialIsRunning) return;
        if (isCovered) tutorialUIUnit.Hide();
        else ShowUIForCurrentStep();
    }

    static bool Covers(PopupWindow popup) => popup is RankUpPopup or OfferUI or EarlyPVPPrompt or DialogueUI;

    void HideBelowPopup(PopupWindow popup)
    {
        if (!Covers(popup)) return;

        hiddenDueToPopup = true;
        if (tutorialIsRunning) tutorialUIUnit.Hide();
    }

    void ShowAfterPopup(PopupWindow popup)
    {
        if (HasLeft(popup))
        {
            CurrentStep!.UnsubscribeEvents();
            RunTutorial(currentTutorial, currentStep - 1);
        }
        if (!hiddenDueToPopup || !Covers(popup) && MainSceneUIManager.Instance is { HasPopupWindowWaiting: true }) return;

        hiddenDueToPopup = false;
        if (tutorialIsRunning) ShowUIForCurrentStep();
    }

    /// <summary>True if the player has closed the window in which he was to do the present step. The one before it shows him how to open it.</summary>
    bool HasLeft(PopupWindow popup) =>
        currentStep > 0 && currentTutorial is InSceneTutorial && CurrentStep is ITutorialUIStep { IsComplete: false, IndicatorTarget: { } target }
        && target.GetAbove<PopupWindow>() == popup && MainSceneUIManager.Instance?.IsOpen(popup) != true;

    /// <summary>Enables the interface now, or when the player returns to the world from a menu page.</summary>
    void EnableUIElementsInWorld()
    {
        if (MainSceneUIManager.Instance is not { } ui) return;

        if (PlayerScreen.IsShowingView(ViewNames.Main, ViewNames.Follow)) uiDisabler.EnableAllUIElements();
        else HearWhileOn(ui.OnViewChanged, EnableAllUIElementsWhenViewChanges);
    }

    void EnableAllUIElementsWhenViewChanges(ViewNames? previous, ViewNames? shown)
    {
        if (shown is not (ViewNames.Main or ViewNames.Follow)) return;

        Unhear(MainSceneUIManager.Instance?.OnViewChanged, EnableAllUIElementsWhenViewChanges);
        uiDisabler.EnableAllUIElements();
    }
}
