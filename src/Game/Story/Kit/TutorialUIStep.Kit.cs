namespace PexloGames;

public partial class TutorialUIStep
{
    /// <summary>Sets the object whose use ends the step. The OK button is hidden.</summary>
    public void SetActionTarget(SceneObject? target) => (actionTarget, useOkButton) = (target, false);

    [ByName] public void CallTargetActionOccurred() => HandleTargetActionOccurred();
}
