namespace PexloGames;

/// <summary>The lesson about throwing canisters. It starts with the first capture.</summary>
public sealed class TamingTutorial : InSceneTutorial
{
    const float throwSeconds = 2;

    public Calls onCanisterThrown = new(), onDinoTamed = new(), onSuccessPopupShown = new();

    CaptureUIParent captureUIParent = null!;
    CaptureSuccessPopup? captureSuccessPopup;

    public override void StartTutorial() => WhenShown(ViewNames.Capture, Begin);

    /// <summary>Makes sure that the player can throw, however the lesson ends.</summary>
    public override void RaiseTutorialFinished()
    {
        EnableThrowCanisterButton();
        base.RaiseTutorialFinished();
    }

    [ByName] public void EnableThrowCanisterButton() => captureUIParent.Alive()?.throwActionButton.ButtonDisabled = false;
    [ByName] public void DeactivateThrowCanisterButton() => captureUIParent.Alive()?.throwActionButton.ButtonDisabled = true;

    /// <summary>Who throws at once has understood: the button counts as the answer to the words beside it.</summary>
    protected override void Tick()
    {
        if (captureUIParent.Alive()?.throwActionButton is not { ButtonDisabled: true, IsHeld: true } eager) return;
        if (TutorialManager.Instance?.tutorialUIUnit.tutorialOkButton is not { Object.IsActive: true } agree) return;

        agree.Click();
        eager.SimulatePress();
    }

    /// <summary>Ends the lesson with the capture, because without a dinosaur it cannot continue. Whose dinosaur has got away is led to it again.</summary>
    void EndWithCapture(ViewNames? previous, ViewNames? shown)
    {
        TutorialManager.Instance?.EndTutorial(false, true);
        if (TamingStateMachine.instance is { capturePercent: < 1 }) Objects.First<StoryTutorials>()?.TeachNext();
    }

    void Begin()
    {
        StopListening();
        captureUIParent = Object.Get<CaptureUIParent>()!;
        Hear(captureUIParent.CaptureBarChanged, OnBarChanged);
        Hear(captureUIParent.CaptureBarComplete, OnBarComplete);
        captureSuccessPopup = TamingStateMachine.instance?.SuccessState.successPopup;
        Hear(captureSuccessPopup.Alive()?.OnPopUpShow, OnPopupShown);
        Hear(MainSceneUIManager.Instance?.OnViewChanged, EndWithCapture);
        DeactivateThrowCanisterButton();
        base.StartTutorial();
    }

    protected override void StopListening()
    {
        base.StopListening();
        Unhear(MainSceneUIManager.Instance?.OnViewChanged, EndWithCapture);
        Unhear(captureUIParent.Alive()?.CaptureBarChanged, OnBarChanged);
        Unhear(captureUIParent.Alive()?.CaptureBarComplete, OnBarComplete);
        Unhear(captureSuccessPopup.Alive()?.OnPopUpShow, OnPopupShown);
    }

    void OnBarChanged(float gain)
    {
        Unhear(captureUIParent.CaptureBarChanged, OnBarChanged);
        After(Wait.RealSeconds(throwSeconds), onCanisterThrown.Run);
    }

    void OnBarComplete()
    {
        Unhear(captureUIParent.CaptureBarComplete, OnBarComplete);
        onDinoTamed.Run();
    }

    void OnPopupShown()
    {
        Unhear(captureSuccessPopup.Alive()?.OnPopUpShow, OnPopupShown);
        onSuccessPopupShown.Run();
    }
}
