namespace PexloGames;

/// <summary>The lesson about evolving. At the end it shows the evolved dinosaur.</summary>
public sealed class EvolveTutorial : DinoIndexTutorial
{
    const float secondsToAdmire = 5;

    protected override PlayerDino? Own =>
        OversightModel.Instance.StoryQuestController.GetCurrentQuestObjective() is EvolveQuest quest
            ? HabitatManager.Instance.GetDinoClosestToEvolving(quest.DinoSpecies, quest.EvolutionLevel) : null;

    public override void RaiseTutorialFinished()
    {
        base.RaiseTutorialFinished();
        if (MainSceneUIManager.Instance?.CurrentPopup is { } window) TutorialManager.Instance?.Start(Admire(window, new()));
    }

    [ByName] public void ShowEvolvedDino() => MainSceneUIManager.Instance?.ClearAllPopups();

    /// <summary>
    /// Closes the window some time after the new body has come, unless the player goes on in it. If he has closed it himself, a conversation may
    /// have begun.
    /// </summary>
    IEnumerator<Wait> Admire(PopupWindow window, PageUse use)
    {
        yield return Wait.NextFrame; // the press that has done it is over
        var page = window.Object.Get<EvolvePopupUI>();
        for (float waited = 0; waited < secondsToAdmire; waited += page is { ShowsEvolution: true } ? 0 : Time.RealDelta)
        {
            if (use.GoesOn || MainSceneUIManager.Instance?.CurrentPopup != window) yield break;
            yield return Wait.NextFrame;
        }
        ShowEvolvedDino();
    }
}
