namespace PexloGames;

/// <summary>The lesson about mounting and riding. A player who is mounted skips the first steps.</summary>
public sealed class RideDinoTutorial : InSceneTutorial
{
    const int tapStepIndex = 0, inSaddleStepIndex = 2;

    public override void StartTutorial()
    {
        bool isMounted = Game.CurrentMountedDino is not null;
        if (HabitatManager.Instance.Alive()?.GetHabitatData(0)?.Characters is [{ IsSaddled: false } first, ..]) first.SetIsSaddled(true);
        TutorialManager.Instance?.RunTutorial(this, isMounted ? inSaddleStepIndex : 0);
        if (!isMounted) StartQuestArrows(); // the arrows lead to the dinosaur
    }

    /// <summary>Continues if the player has mounted in another way than the lesson describes.</summary>
    protected override void Tick()
    {
        if (TutorialManager.Instance is not { currentStep: tapStepIndex } manager || manager.currentTutorial != this || Game.CurrentMountedDino is null) return;

        tutorialSteps[tapStepIndex].UnsubscribeEvents();
        manager.RunTutorial(this, inSaddleStepIndex);
    }
}
