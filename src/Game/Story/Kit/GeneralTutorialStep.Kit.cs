namespace PexloGames;

public partial class GeneralTutorialStep
{
    public void DeactivateTutorialActionTarget()
    {
        if (ActionTarget.Alive() is not { } target) Debug.Log(missing);
        else if (ActionListenerUtility.StopListening(target, HandleTargetActionOccurred)) actionTargetSubscribed = false;
    }
}
