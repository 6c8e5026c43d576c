namespace PexloGames;

/// <summary>Follows a <see cref="WaitForCaptureOfferStep"/>, and goes back to it when there is nothing to throw at any more.</summary>
public sealed class AcceptCaptureOfferStep : GeneralTutorialStep
{
    /// <summary>Seconds. At the edge of his reach the offer comes and goes.</summary>
    const float patience = 0.5f;

    Routine? watching;
    bool aimsAtDino;

    static ActionUI? Actions => GameManager.Instance?.riderActionUI.Alive();

    bool IsOffered => aimsAtDino && Game.LocalRider is { MountedDino: null } && Actions?.mainActionButton.actionOnPressed is not null;

    public override void StartStep()
    {
        base.StartStep();
        aimsAtDino = true;
        Actions?.ActionButtonAssigned += OnActionButtonAssigned;
        watching = TutorialManager.Instance?.Start(WatchOffer());
    }

    public override void UnsubscribeEvents()
    {
        base.UnsubscribeEvents();
        Actions?.ActionButtonAssigned -= OnActionButtonAssigned;
        TutorialManager.Instance?.Stop(watching);
    }

    void OnActionButtonAssigned(ITargettable target) => aimsAtDino = target is TargettableDino;

    IEnumerator<Wait> WatchOffer()
    {
        for (float gone = 0; gone < patience; gone = IsOffered ? 0 : gone + Time.Delta) yield return Wait.NextFrame;

        if (TutorialManager.Instance is { } lessons && lessons.CurrentStep == this) lessons.RunTutorial(lessons.currentTutorial, lessons.currentStep - 1);
    }
}
