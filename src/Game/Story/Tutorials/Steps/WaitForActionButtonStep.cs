namespace PexloGames;

/// <summary>Waits until the main button offers an action on a certain type of target.</summary>
public sealed class WaitForActionButtonStep : TutorialStepScriptable
{
    /// <summary>The name of the target's class.</summary>
    public string targettableType = "";

    static ActionUI? Actions => GameManager.Instance?.riderActionUI.Alive();

    public override void StartStep()
    {
        base.StartStep();
        UnsubscribeEvents();
        Hear(Actions?.ActionButtonAssigned, OnActionButtonAssigned);
    }

    public override void UnsubscribeEvents() => Unhear(Actions?.ActionButtonAssigned, OnActionButtonAssigned);

    void OnActionButtonAssigned(ITargettable? target)
    {
        if (target?.GetType().Name != targettableType || !PlayerScreen.IsShowingView(ViewNames.Follow) || !CountAction()) return;

        UnsubscribeEvents();
        RaiseStepFinished();
    }
}
