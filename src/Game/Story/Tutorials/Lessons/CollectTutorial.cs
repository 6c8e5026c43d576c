namespace PexloGames;

/// <summary>The lesson about gathering resources, for which the player has to dismount.</summary>
public sealed class CollectTutorial : InSceneTutorial
{
    const int tapOnDinoStepIndex = 0, dismountStepIndex = 1, mineEmberStepIndex = 2;

    public Calls onContextWheelShown = new(), onPlayerDismounted = new();

    /// <summary>The resource that he should gather.</summary>
    public CraftingResourceEnum resourceToMine = CraftingResourceEnum.EMBER;

    Rider? rider;
    bool wasWheelOpen;

    TutorialUIStep? mineEmberStep { get => field.Alive(); set; }

    public override void StartTutorial()
    {
        StartQuestArrows();
        if (Game.LocalRider is not { MountedDino: { } mount } player)
        {
            RaiseTutorialFinished();
            return;
        }
        StopListening();
        rider = player;
        (tutorialSteps[tapOnDinoStepIndex].Alive() as WaitForEventStep)?.SetIndicatorTarget(TutorialDino.BackOf(mount));
        rider.OnTargetChanged += HandleTargetChange;
        rider.OnMountedDinoChanged += OnMountedDinoChanged;
        mineEmberStep = tutorialSteps.ElementAtOrDefault(mineEmberStepIndex) as TutorialUIStep;
        base.StartTutorial();
    }

    protected override void StopListening()
    {
        base.StopListening();
        rider.Alive()?.OnTargetChanged -= HandleTargetChange;
        rider.Alive()?.OnMountedDinoChanged -= OnMountedDinoChanged;
    }

    /// <summary>Points at the button to get off while the wheel is open, and at the dinosaur again when the player has closed it.</summary>
    protected override void Tick()
    {
        var open = ContextWheelManager.Instance?.OpenDinoWheel;
        if (open is not null && Step == tapOnDinoStepIndex) PointAtDismount(open);
        else if (open is null && wasWheelOpen && Step == dismountStepIndex && rider.Alive() is { isInTransition: false }) GoTo(tapOnDinoStepIndex);
        wasWheelOpen = open is not null;
    }

    void PointAtDismount(DinoContextWheelUnit wheel)
    {
        var dismount = wheel.uIContextWheelHorseSerializable.contextWheelElements.Find(static element => element.buttonToUse.Alive()?.Name == "UI-UnMount Button");
        (tutorialSteps[dismountStepIndex].Alive() as WaitForEventStep)?.SetIndicatorTarget(dismount?.buttonToUse);
        onContextWheelShown.Run();
        TutorialManager.Instance?.ShowUIForCurrentStep(); // an earlier step's text may have been closed
    }

    /// <summary>Skips the steps about the menu wheel if the player has dismounted in another way, and begins again if he mounts.</summary>
    void OnMountedDinoChanged()
    {
        if (rider.Alive() is not { } player) return;

        if (player.MountedDino is null)
        {
            onContextWheelShown.Run();
            onPlayerDismounted.Run();
        }
        else if (Step == mineEmberStepIndex) GoTo(tapOnDinoStepIndex);
    }

    /// <summary>Points at the main button only while it offers to gather the right resource.</summary>
    void HandleTargetChange(SceneObject? target)
    {
        if (Step != mineEmberStepIndex || TutorialManager.Instance is not { } manager) return;

        if (mineEmberStep is { } step && ActionUI.instance is { } actions && target.Alive()?.Get<CraftingResource>() is { } resource
            && resource.Data == NonBundledReferenceManager.Instance?.resources[resourceToMine])
        {
            step.SetIndicatorTarget(actions.mainActionButton.Object);
            step.SetActionTarget(actions.mainActionButton.Object);
            manager.tutorialUIUnit.ShowTutorialStep(step);
        }
        else manager.tutorialUIUnit.HideIndicator();
    }
}
