namespace PexloGames;

/// <summary>
/// Waits for the player to accept what the main button offers him beside a dinosaur: to tame it, or to heal it. If the offer disappears, the tutorial
/// goes back to the step before it, which waits for the offer.
/// </summary>
public sealed class AcceptOfferStep : GeneralTutorialStep
{
    /// <summary>Seconds. At the limit of the range the offer flickers, so a short absence does not count.</summary>
    const float patience = 0.5f;

    /// <summary>The name of the target's class.</summary>
    public string targettableType = nameof(TargettableDino);

    Routine? watching;
    bool isBeside;

    static ActionUI? Actions => GameManager.Instance?.riderActionUI.Alive();

    /// <summary>From the saddle he strikes a wild one, but heals one that is hurt.</summary>
    bool IsOffered => isBeside && Actions?.mainActionButton.actionOnPressed is not null
        && (targettableType != nameof(TargettableDino) || Game.LocalRider is { MountedDino: null });

    public override void StartStep()
    {
        base.StartStep();
        isBeside = true;
        Hear(Actions?.ActionButtonAssigned, OnActionButtonAssigned);
        watching = TutorialManager.Instance?.Start(WatchOffer());
    }

    public override void UnsubscribeEvents()
    {
        base.UnsubscribeEvents();
        Unhear(Actions?.ActionButtonAssigned, OnActionButtonAssigned);
        TutorialManager.Instance?.Stop(watching);
    }

    void OnActionButtonAssigned(ITargettable target) => isBeside = target.GetType().Name == targettableType;

    IEnumerator<Wait> WatchOffer()
    {
        for (float gone = 0; gone < patience; gone = IsOffered ? 0 : gone + Time.Delta) yield return Wait.NextFrame;

        if (TutorialManager.Instance is { } lessons && lessons.CurrentStep == this) lessons.RunTutorial(lessons.currentTutorial, lessons.currentStep - 1);
    }
}
