namespace PexloGames;

/// <summary>Evolving. Afterwards the player sees what has become of his dinosaur.</summary>
public sealed class EvolveTutorial : InSceneTutorial
{
    const float admires = 5;

    public override void RaiseTutorialFinished()
    {
        base.RaiseTutorialFinished();
        if (MainSceneUIManager.Instance?.CurrentPopup is not { } window) return;

        TutorialManager.Instance?.PerformActionAfterRealtimeDelay(() =>
        {
            if (MainSceneUIManager.Instance?.CurrentPopup == window) ShowEvolvedDino(); // else he has closed it himself, and somebody may be talking by now
        }, admires);
    }

    [ByName] public void ShowEvolvedDino() => MainSceneUIManager.Instance?.ClearAllPopups();
}
