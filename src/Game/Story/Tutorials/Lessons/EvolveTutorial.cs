namespace PexloGames;

/// <summary>Evolving. Afterwards the player sees what has become of his dinosaur.</summary>
public sealed class EvolveTutorial : InSceneTutorial
{
    const float admires = 5;

    public override void RaiseTutorialFinished()
    {
        base.RaiseTutorialFinished();
        TutorialManager.Instance?.PerformActionAfterRealtimeDelay(ShowEvolvedDino, admires);
    }

    [ByName] public void ShowEvolvedDino() => MainSceneUIManager.Instance?.ClearAllPopups();
}
