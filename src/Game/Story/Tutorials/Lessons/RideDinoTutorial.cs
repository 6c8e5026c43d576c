namespace PexloGames;

/// <summary>The first ride. Whoever sits in the saddle already begins there.</summary>
public sealed class RideDinoTutorial : InSceneTutorial
{
    /// <summary>The steps before it lead into the saddle.</summary>
    const int inSaddleStepIndex = 2;

    public override void StartTutorial()
    {
        bool isMounted = Game.CurrentMountedDino is not null;
        if (!isMounted) base.StartTutorial();
        if (HabitatManager.Instance.Alive()?.GetHabitatData(0)?.Characters is [{ IsSaddled: false } first, ..]) first.SetIsSaddled(true);
        TutorialManager.Instance?.RunTutorial(this, isMounted ? inSaddleStepIndex : 0);
        if (!isMounted) StartQuestArrows(); // they lead to the dinosaur
    }

    [ByName] public void StartQuestArrows() => Objects.First<ActiveQuestManager>()?.PerformGoToForActiveQuest();
}
