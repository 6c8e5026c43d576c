namespace PexloGames;

/// <summary>Enlarges a button with all its parts and moves it into view. It also works while the game is paused.</summary>
public sealed class TutorialButtonEffects : Component
{
    const float restoreSeconds = 0.5f;

    public void IncreaseSize(float scaleFactor, float time) => Resize(scaleFactor, time);
    public void RestoreSize() => Resize(1, restoreSeconds);

    public void MoveToPosition(Vector3 targetPos, float time)
    {
        Tweens.Kill(Id);
        Tweens.Sequence().Append(Object.MoveTo(targetPos, time)).InRealTime().As(Id);
    }

    void Resize(float scale, float seconds)
    {
        Tweens.Kill(this);
        Tweens.Sequence().Append(Object.ScaleTo(scale, seconds)).InRealTime().As(this);
    }
}
