/*
 * Fades the background in and then calls back.
 */
namespace PexloGames;

public partial class TransformationUI
{
    public void StartFadeIn(Action callback)
    {
        backgroundTweener.Finished.Set(callback);
        backgroundTweener.PlayForward();
    }
}
