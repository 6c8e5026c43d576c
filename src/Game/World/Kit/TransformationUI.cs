/*
 * Plays one tween forwards to cover the screen and backwards to uncover it.
 */
namespace PexloGames;

/// <summary>Covers the screen while an object changes.</summary>
public sealed class TransformationUI : Component
{
    public Tweener backgroundTweener = null!;

    public void StartFadeIn(Action callback)
    {
        backgroundTweener.Finished.Set(callback);
        backgroundTweener.PlayForward();
    }

    public void StartFadeOut(Action callback)
    {
        // Set before the tween starts, so that its end reaches this callback.
        backgroundTweener.Finished.Set(callback);
        backgroundTweener.PlayReverse();
    }
}
