namespace PexloGames;

/// <summary>
/// The lesson about mounting and riding. A player who is mounted skips the first steps. The last one goes on until he has ridden far enough for the objective,
/// because who only turns round has not done it.
/// </summary>
public sealed class RideDinoTutorial : InSceneTutorial
{
    const int tapStepIndex = 0, mountStepIndex = 1, inSaddleStepIndex = 2;

    /// <summary>What the first step says if his dinosaur is at home, and not out with him.</summary>
    public string textElsewhere = "";

    /// <summary>What it says if he has gone away from it.</summary>
    public string textFarAway = "";

    string? textBeside;
    bool wasWheelOpen;

    public override void StartTutorial()
    {
        bool isMounted = Game.CurrentMountedDino is not null;
        if (HabitatManager.Instance.Alive()?.GetHabitatData(0)?.Characters is [{ IsSaddled: false } first, ..]) Saddler.Give(first);
        ChooseWords();
        TutorialManager.Instance?.RunTutorial(this, isMounted ? inSaddleStepIndex : 0);
        if (!isMounted) StartQuestArrows(); // the arrows lead to the dinosaur
    }

    /// <summary>Follows a player who closes the wheel, mounts in another way than the lesson describes, or gets off before he has ridden.</summary>
    protected override void Tick()
    {
        bool isMounted = Game.CurrentMountedDino is not null;
        if (Step is >= tapStepIndex and < inSaddleStepIndex && isMounted) GoTo(inSaddleStepIndex);
        else if (Step >= inSaddleStepIndex && !isMounted)
        {
            ChooseWords();
            GoTo(tapStepIndex);
        }
        else if (Step == tapStepIndex && ChooseWords()) GoTo(tapStepIndex);

        bool isWheelOpen = ContextWheelManager.Instance?.OpenDinoWheel is not null;
        if (wasWheelOpen && !isWheelOpen && Step == mountStepIndex && Game.LocalRider is { isInTransition: false }) GoTo(tapStepIndex);
        wasWheelOpen = isWheelOpen;
    }

    /// <summary>Returns true if the first step says something else now.</summary>
    bool ChooseWords()
    {
        if (tutorialSteps[tapStepIndex].Alive() is not DinoContextWheelToggleStep tap) return false;

        string before = tap.labelText;
        textBeside ??= before;
        tap.labelText = OwnMount.Place switch
        {
            MountIs.Outside when Game.LocalRider is { followingDino: null, isInTransition: false } => textFarAway,
            MountIs.Outside or MountIs.Here => textBeside,
            _ => textElsewhere,
        };
        return tap.labelText != before;
    }
}
