namespace PexloGames;

/// <summary>Waits until the main button offers to tame a dinosaur. The player has to be on foot, because from the saddle the button attacks.</summary>
public sealed class WaitForCaptureOfferStep : GeneralTutorialStep
{
    static ActionUI? Actions => GameManager.Instance?.riderActionUI.Alive();

    public override void StartStep()
    {
        base.StartStep();
        Hear(Actions?.ActionButtonAssigned, OnActionButtonAssigned);
    }

    public override void UnsubscribeEvents()
    {
        base.UnsubscribeEvents();
        Unhear(Actions?.ActionButtonAssigned, OnActionButtonAssigned);
    }

    void OnActionButtonAssigned(ITargettable target)
    {
        if (target is TargettableDino { TargettableActionOnPressed: not null } && Game.LocalRider is { MountedDino: null }) HandleTargetActionOccurred();
    }
}
