namespace PexloGames;

/// <summary>Enlarges a button with all its parts and moves it into view. It also works while the game is paused.</summary>
public sealed class TutorialButtonEffects : Component
{
    const float restoreSeconds = 0.5f;

    public void IncreaseSize(float scaleFactor, float time) => Resize(scaleFactor, time);
    public void RestoreSize() => Resize(1, restoreSeconds);

    public void MoveToPosition(Vector3 targetPos, float time) => Move(Object.MoveTo(targetPos, time));

    /// <summary>Its place on the screen may have changed with the window.</summary>
    public void MoveBack(Vector3 localPosition, float time) => Move(Object.MoveLocalTo(localPosition, time));

    void Move(Tween motion)
    {
        Tweens.Kill(Id);
        Tweens.Sequence().Append(motion).As(Id);
    }

    void Resize(float scale, float seconds)
    {
        Tweens.Kill(this);
        Tweens.Sequence().Append(Object.ScaleTo(scale, seconds)).As(this);
    }
}
