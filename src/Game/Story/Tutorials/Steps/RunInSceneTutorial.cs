namespace PexloGames;

/// <summary>Starts a tutorial in a scene as soon as that scene is loaded. The other tutorial replaces this one, so a step after it comes only if there is nothing to teach in the scene.</summary>
public sealed class RunInSceneTutorial : TutorialStepScriptable
{
    public SceneTransformExposedRef inSceneTutorialRef = new();

    public InSceneTutorial? InSceneTutorial => inSceneTutorialRef.Resolve()?.Get<InSceneTutorial>();

    public override void StartStep()
    {
        UnsubscribeEvents(); // it may still hear a scene that is gone
        ResetProgress();
        if (!inSceneTutorialRef.IsSet) return;

        Hear(EnvironmentSceneChanger.NewSceneLoaded, TryAgain);
        ActivateTutorialActionTarget();
    }

    public override void UnsubscribeEvents()
    {
        UnsubscribeFromSceneLoaded();
        DeactivateTutorialActionTarget();
    }

    void TryAgain(SceneReference scene) => ActivateTutorialActionTarget();

    void ActivateTutorialActionTarget()
    {
        if (actionTargetSubscribed || InSceneTutorial.Alive() is not { } tutorial) return;

        ActionListenerUtility.StartListening(tutorial, HandleTargetActionOccurred);
        actionTargetSubscribed = true;
        UnsubscribeFromSceneLoaded();
        tutorial.StartTutorial();
    }

    void HandleTargetActionOccurred()
    {
        if (NetworkRoomInfo.IsPvPRoom)
        {
            Debug.Log("Tutorial activations shouldn't be running in PvP room!");
            return;
        }
        if (!CountAction()) return;

        DeactivateTutorialActionTarget();
        RaiseStepFinished();
    }

    void DeactivateTutorialActionTarget()
    {
        if (!actionTargetSubscribed) return;

        actionTargetSubscribed = false;
        if (InSceneTutorial.Alive() is { } tutorial) ActionListenerUtility.StopListening(tutorial, HandleTargetActionOccurred);
        else Debug.Log("In Scene tutorial target was null");
    }

    void UnsubscribeFromSceneLoaded() => Unhear(EnvironmentSceneChanger.NewSceneLoaded, TryAgain);
}
