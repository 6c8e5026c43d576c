namespace PexloGames;

/// <summary>Waits until the main button offers to tame a dinosaur. The player has to be on foot, because from the saddle the button attacks.</summary>
public sealed class WaitForCaptureOfferStep : GeneralTutorialStep
{
    /// <summary>What it says to a rider.</summary>
    public string textInSaddle = "";

    Routine? following;

    public override string LabelText => Game.LocalRider is { MountedDino: not null } ? textInSaddle : tutorialStepText;

    static ActionUI? Actions => GameManager.Instance?.riderActionUI.Alive();

    public override void StartStep()
    {
        base.StartStep();
        Hear(Actions?.ActionButtonAssigned, OnActionButtonAssigned);
        following = TutorialManager.Instance?.Start(FollowRider());
    }

    public override void UnsubscribeEvents()
    {
        base.UnsubscribeEvents();
        Unhear(Actions?.ActionButtonAssigned, OnActionButtonAssigned);
        TutorialManager.Instance?.Stop(following);
    }

    IEnumerator<Wait> FollowRider()
    {
        while (true)
        {
            string said = LabelText;
            yield return Wait.Until(() => LabelText != said);
            TutorialManager.Instance?.ChangeText(this);
        }
    }

    void OnActionButtonAssigned(ITargettable target)
    {
        if (target is TargettableDino { TargettableActionOnPressed: not null } && Game.LocalRider is { MountedDino: null }) HandleTargetActionOccurred();
    }
}
