namespace PexloGames;

/// <summary>Draws attention to a button: it grows with all that is on it, and moves to where the player looks. The game may stand still meanwhile.</summary>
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
