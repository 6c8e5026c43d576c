namespace PexloGames;

/// <summary>The lesson about evolving. At the end it shows the evolved dinosaur.</summary>
public sealed class EvolveTutorial : InSceneTutorial
{
    const float secondsToAdmire = 5;

    /// <summary>Selects the dinosaur that the objective means, because the page may show another one.</summary>
    public override void StartTutorial()
    {
        if (OversightModel.Instance.StoryQuestController.GetCurrentQuestObjective() is EvolveQuest quest
            && HabitatManager.Instance.GetDinoClosestToEvolving(quest.DinoSpecies, quest.EvolutionLevel) is { } dino)
            DinoIndexViewParent.instance?.Select(dino);
        base.StartTutorial();
    }

    public override void RaiseTutorialFinished()
    {
        base.RaiseTutorialFinished();
        if (MainSceneUIManager.Instance?.CurrentPopup is not { } window) return;

        TutorialManager.Instance?.After(Wait.RealSeconds(secondsToAdmire), () =>
        {
            // Otherwise the player has closed the window, and a conversation may have begun.
            if (MainSceneUIManager.Instance?.CurrentPopup == window) ShowEvolvedDino();
        });
    }

    [ByName] public void ShowEvolvedDino() => MainSceneUIManager.Instance?.ClearAllPopups();
}
