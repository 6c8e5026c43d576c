namespace PexloGames;

/// <summary>Fades its widget out and in on demand, and tells when it is done.</summary>
[Unfinished("it does not fade yet")]
public sealed class TweenFader : Component
{
    public event Action? OnFadeOutFinished, OnFadeInFinished;

    public void FadeOut(float duration) => OnFadeOutFinished?.Invoke();
    public void FadeIn(float duration) => OnFadeInFinished?.Invoke();
}
