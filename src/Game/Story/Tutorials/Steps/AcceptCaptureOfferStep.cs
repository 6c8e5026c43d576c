namespace PexloGames;

/// <summary>
/// Waits for the player to accept the offer to tame a dinosaur. If the offer disappears, the tutorial goes back to the <see
/// cref="WaitForCaptureOfferStep"/> before it.
/// </summary>
public sealed class AcceptCaptureOfferStep : GeneralTutorialStep
{
    /// <summary>Seconds. At the limit of the range the offer flickers, so a short absence does not count.</summary>
    const float patience = 0.5f;

    Routine? watching;
    bool aimsAtDino;

    static ActionUI? Actions => GameManager.Instance?.riderActionUI.Alive();

    bool IsOffered => aimsAtDino && Game.LocalRider is { MountedDino: null } && Actions?.mainActionButton.actionOnPressed is not null;

    public override void StartStep()
    {
        base.StartStep();
        aimsAtDino = true;
        Hear(Actions?.ActionButtonAssigned, OnActionButtonAssigned);
        watching = TutorialManager.Instance?.Start(WatchOffer());
    }

    public override void UnsubscribeEvents()
    {
        base.UnsubscribeEvents();
        Unhear(Actions?.ActionButtonAssigned, OnActionButtonAssigned);
        TutorialManager.Instance?.Stop(watching);
    }

    void OnActionButtonAssigned(ITargettable target) => aimsAtDino = target is TargettableDino;

    IEnumerator<Wait> WatchOffer()
    {
        for (float gone = 0; gone < patience; gone = IsOffered ? 0 : gone + Time.Delta) yield return Wait.NextFrame;

        if (TutorialManager.Instance is { } lessons && lessons.CurrentStep == this) lessons.RunTutorial(lessons.currentTutorial, lessons.currentStep - 1);
    }
}
