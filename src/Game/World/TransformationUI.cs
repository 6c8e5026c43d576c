namespace PexloGames;

/// <summary>Covers the screen while a dinosaur changes.</summary>
[Unfinished("it covers nothing")]
public sealed class TransformationUI : Component
{
    public void StartFadeIn(Action callback) => callback();
    public void StartFadeOut(Action callback) => callback();
}
