namespace PexloGames;

/// <summary>Shows deaths, fights and other short scenes with a camera of their own.</summary>
[Unfinished("there is nothing to see, it only takes its time")]
public sealed class CutsceneSequenceManager : Component
{
    const float seconds = 3;

    public event Action? OnSequenceFinished;

    public bool CutscenePlaying { get; private set; }

    /// <summary>Nobody wants to see the beginning of every fight.</summary>
    public bool BattleCutscenePerformedRecently { get; private set; }

    public bool ShouldPerformBattleCutscene(Rider rider, Dino dino) => false;
    public void PerformBattleStartSequence(Dino dino, Rider rider) => Perform();
    public void PerformSpottedSequence(Rider target, Dino dinoTarget) => Perform();
    public void PerformDeathSequence(Rider rider) => Perform();
    public void PerformDeathSequence(Dino dino, bool doFadeOut) => Perform();

    void Perform()
    {
        CutscenePlaying = true;
        After(Wait.Seconds(seconds), () =>
        {
            CutscenePlaying = false;
            OnSequenceFinished?.Invoke();
        });
    }
}
