namespace PexloGames;

/// <summary>Its words stay until the action button offers to tame a dinosaur. From the saddle the same button would attack it.</summary>
public sealed class WaitForCaptureOfferStep : GeneralTutorialStep
{
    static ActionUI? Actions => GameManager.Instance?.riderActionUI.Alive();

    public override void StartStep()
    {
        base.StartStep();
        Actions?.ActionButtonAssigned -= OnActionButtonAssigned;
        Actions?.ActionButtonAssigned += OnActionButtonAssigned;
    }

    public override void UnsubscribeEvents()
    {
        base.UnsubscribeEvents();
        Actions?.ActionButtonAssigned -= OnActionButtonAssigned;
    }

    void OnActionButtonAssigned(ITargettable target)
    {
        if (target is TargettableDino { TargettableActionOnPressed: not null } && Game.LocalRider is { MountedDino: null }) HandleTargetActionOccurred();
    }
}
