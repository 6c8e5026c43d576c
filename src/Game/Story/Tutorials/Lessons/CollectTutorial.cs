namespace PexloGames;

/// <summary>The lesson about gathering resources, for which the player has to dismount.</summary>
public sealed class CollectTutorial : InSceneTutorial
{
    const int tapOnDinoStepIndex = 0, dismountStepIndex = 1, findStepIndex = 2, gatherStepIndex = 3;

    public Calls onContextWheelShown = new(), onPlayerDismounted = new();

    /// <summary>The resource that he should gather.</summary>
    public CraftingResourceEnum resourceToMine = CraftingResourceEnum.EMBER;

    Rider? rider;
    bool wasWheelOpen;

    /// <summary>True while the main button offers to gather the right resource.</summary>
    bool IsBesideIt => rider.Alive()?.riderTargettingController.currentTargettable?.Object.Get<CraftingResource>() is { } resource
        && resource.Data == NonBundledReferenceManager.Instance?.resources[resourceToMine];

    public override void StartTutorial()
    {
        StartQuestArrows();
        if (Game.LocalRider is not { } player)
        {
            RaiseTutorialFinished();
            return;
        }
        StopListening();
        rider = player;
        PointAtMount();
        Hear(rider.OnMountedDinoChanged, OnMountedDinoChanged);
        base.StartTutorial();
        if (rider.MountedDino is null) GoTo(findStepIndex);
    }

    protected override void StopListening()
    {
        base.StopListening();
        Unhear(rider.Alive()?.OnMountedDinoChanged, OnMountedDinoChanged);
    }

    /// <summary>Points at the button to get off while the wheel is open, and at the dinosaur again when the player has closed it.</summary>
    protected override void Tick()
    {
        var open = ContextWheelManager.Instance?.OpenDinoWheel;
        if (open is not null && Step == tapOnDinoStepIndex) PointAtDismount(open);
        else if (open is null && wasWheelOpen && Step == dismountStepIndex && rider.Alive() is { isInTransition: false }) GoTo(tapOnDinoStepIndex);
        wasWheelOpen = open is not null;

        if (Step == findStepIndex && IsBesideIt) GoTo(gatherStepIndex);
        else if (Step == gatherStepIndex && !IsBesideIt) GoTo(findStepIndex);
    }

    void PointAtMount()
    {
        if (rider.Alive()?.MountedDino is { } mount) (tutorialSteps[tapOnDinoStepIndex].Alive() as WaitForEventStep)?.SetIndicatorTarget(TutorialDino.BackOf(mount));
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
        else if (Step >= findStepIndex)
        {
            PointAtMount();
            GoTo(tapOnDinoStepIndex);
        }
    }
}
