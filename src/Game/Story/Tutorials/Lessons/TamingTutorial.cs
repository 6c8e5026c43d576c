namespace PexloGames;

/// <summary>Taming, on the screen of a capture.</summary>
public sealed class TamingTutorial : InSceneTutorial
{
    const float thrown = 2;

    public Calls onCanisterThrown = new(), onDinoTamed = new(), onSuccessPopupShown = new();

    CaptureUIParent captureUIParent = null!;
    CaptureSuccessPopup? captureSuccessPopup;

    public override void StartTutorial()
    {
        StopListening();
        captureUIParent = Object.Get<CaptureUIParent>()!;
        captureUIParent.CaptureBarChanged += OnBarChanged;
        captureUIParent.CaptureBarComplete += OnBarComplete;
        captureSuccessPopup = TamingStateMachine.instance?.SuccessState.successPopup;
        captureSuccessPopup.Alive()?.OnPopUpShow += OnPopupShown;
        DeactivateThrowCanisterButton();
        base.StartTutorial();
    }

    /// <summary>However it ends, the player can throw.</summary>
    public override void RaiseTutorialFinished()
    {
        StopListening();
        EnableThrowCanisterButton();
        base.RaiseTutorialFinished();
    }

    [ByName] public void EnableThrowCanisterButton() => captureUIParent.Alive()?.throwActionButton.ButtonDisabled = false;
    [ByName] public void DeactivateThrowCanisterButton() => captureUIParent.Alive()?.throwActionButton.ButtonDisabled = true;

    protected override void OnDestroyed() => StopListening();

    void StopListening()
    {
        captureUIParent.Alive()?.CaptureBarChanged -= OnBarChanged;
        captureUIParent.Alive()?.CaptureBarComplete -= OnBarComplete;
        captureSuccessPopup.Alive()?.OnPopUpShow -= OnPopupShown;
    }

    void OnBarChanged(float gain)
    {
        captureUIParent.CaptureBarChanged -= OnBarChanged;
        this.PerformActionAfterRealtimeDelay(onCanisterThrown.Run, thrown);
    }

    void OnBarComplete()
    {
        captureUIParent.CaptureBarComplete -= OnBarComplete;
        onDinoTamed.Run();
    }

    void OnPopupShown()
    {
        captureSuccessPopup.Alive()?.OnPopUpShow -= OnPopupShown;
        onSuccessPopupShown.Run();
    }
}
