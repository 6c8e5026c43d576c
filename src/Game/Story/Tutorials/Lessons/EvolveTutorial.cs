namespace PexloGames;

/// <summary>Evolving. Afterwards the player sees what has become of his dinosaur.</summary>
public sealed class EvolveTutorial : InSceneTutorial
{
    const float admires = 5;

    /// <summary>The page may show any of his dinosaurs: it turns to the one that the story means.</summary>
    public override void StartTutorial()
    {
        if (OversightModel.Instance.StoryQuestController.GetCurrentQuestObjective() is EvolveQuest quest
            && HabitatManager.Instance.GetDinoClosestToEvolving(quest.DinoSpecies, quest.EvolutionLevel) is { } dino) DinoIndexViewParent.instance?.Select(dino);
        base.StartTutorial();
    }

    public override void RaiseTutorialFinished()
    {
        base.RaiseTutorialFinished();
        if (MainSceneUIManager.Instance?.CurrentPopup is not { } window) return;

        TutorialManager.Instance?.After(Wait.RealSeconds(admires), () =>
        {
            if (MainSceneUIManager.Instance?.CurrentPopup == window) ShowEvolvedDino(); // else he has closed it himself, and somebody may be talking by now
        });
    }

    [ByName] public void ShowEvolvedDino() => MainSceneUIManager.Instance?.ClearAllPopups();
}
