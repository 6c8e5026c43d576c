/*
 * Plays the alpha tweener of its object forward to fade out and in reverse to fade in. Both go
 * through Fade, which lends the tweener a duration until it finishes and registers the event to
 * raise then. Without a live tweener nothing plays and no event comes.
 */
namespace PexloGames;

/// <summary>Fades its widget in and out, and raises an event at the end.</summary>
public sealed class TweenFader : Component
{
    AlphaTweener? alphaTween;
    float initialTweenDuration;

    public Signal OnFadeOutFinished { get; } = new();
    public Signal OnFadeInFinished { get; } = new();

    public void FadeOut(float duration) => Fade(duration, TellFadeOut, static tween => tween.PlayForward());

    public void FadeIn(float duration) => Fade(duration, TellFadeIn, static tween => tween.PlayReverse());

    protected override void OnCreated()
    {
        alphaTween = Object.Get<AlphaTweener>();
        initialTweenDuration = alphaTween.Alive()?.duration ?? 0;
        alphaTween.Alive()?.Finished.Add(ResetInitialFadeDuration);
    }

    void Fade(float duration, Action tell, Action<AlphaTweener> play)
    {
        if (alphaTween.Alive() is not { } tween) return;

        tween.duration = duration;
        // Drops the announcement of a fade that was cut short, so that only the latest one raises
        // its event.
        tween.Finished.Remove(TellFadeOut);
        tween.Finished.Remove(TellFadeIn);
        tween.Finished.AddOnce(tell);
        play(tween);
    }

    void ResetInitialFadeDuration() => alphaTween.Alive()?.duration = initialTweenDuration;

    void TellFadeOut() => OnFadeOutFinished.Raise();

    void TellFadeIn()
    {
        Debug.Log("fade in finished!~");
        OnFadeInFinished.Raise();
    }
}
