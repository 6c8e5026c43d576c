namespace PexloGames;

/// <summary>Covers the screen while an object changes.</summary>
public sealed partial class TransformationUI : Component
{
    public Tweener backgroundTweener = null!;

    public void StartFadeOut(Action callback)
    {
        backgroundTweener.Finished.Set(callback);
        backgroundTweener.PlayReverse();
    }
}
