namespace PexloGames;

/// <summary>Stops the rider as soon as there is something that the main button can act on.</summary>
public sealed class DisableRiderActivation : QuestActivation
{
    Rider? rider { get => field.Alive(); set; }
    ActionUI? actions { get => field.Alive(); set; }

    public override void StopActivation()
    {
        Unhear(actions?.ActionButtonAssigned, SwitchRiderOff);
        rider?.Enabled = true;
        (rider, actions) = (null, null);
    }

    protected override void ActivateImpl()
    {
        rider = Game.LocalRider;
        actions = GameManager.Instance?.riderActionUI;
        Hear(actions?.ActionButtonAssigned, SwitchRiderOff);
    }

    void SwitchRiderOff(ITargettable target) => rider?.Enabled = false;
}
