namespace PexloGames;

/// <summary>The first ride. Whoever sits in the saddle already begins there.</summary>
public sealed class RideDinoTutorial : InSceneTutorial
{
    const int tapStepIndex = 0, inSaddleStepIndex = 2;

    public override void StartTutorial()
    {
        bool isMounted = Game.CurrentMountedDino is not null;
        if (HabitatManager.Instance.Alive()?.GetHabitatData(0)?.Characters is [{ IsSaddled: false } first, ..]) first.SetIsSaddled(true);
        TutorialManager.Instance?.RunTutorial(this, isMounted ? inSaddleStepIndex : 0);
        if (!isMounted) StartQuestArrows(); // they lead to the dinosaur
    }

    /// <summary>There are other ways into the saddle than the one that is taught.</summary>
    protected override void Tick()
    {
        if (TutorialManager.Instance is not { currentStep: tapStepIndex } manager || manager.currentTutorial != this || Game.CurrentMountedDino is null) return;

        tutorialSteps[tapStepIndex].UnsubscribeEvents();
        manager.RunTutorial(this, inSaddleStepIndex);
    }
}
