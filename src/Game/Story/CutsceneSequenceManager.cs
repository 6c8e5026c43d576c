namespace PexloGames;

/// <summary>Shows deaths and other short scenes with a camera of their own.</summary>
[Unfinished("there is nothing to see, it only takes its time")]
public sealed class CutsceneSequenceManager : Component
{
    const float seconds = 3;

    public event Action? OnSequenceFinished;

    public void PerformDeathSequence(Rider rider) => Perform();
    public void PerformDeathSequence(Dino dino, bool doFadeOut) => Perform();

    void Perform() => After(Wait.Seconds(seconds), () => OnSequenceFinished?.Invoke());
}
