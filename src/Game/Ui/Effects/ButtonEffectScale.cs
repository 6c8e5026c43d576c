namespace PexloGames;

/// <summary>Enlarges its object while the button is pressed.</summary>
public sealed class ButtonEffectScale : GraphicEffectBase, IButtonEffect
{
    public float scaleFactor = 1.1f;

    Vector3 originScale;
    bool isResized;

    public void PressEffect(bool isImmediate)
    {
        isResized = true;
        Grow(originScale * scaleFactor, 0.2f);
    }

    public void ReleaseEffect(bool isImmediate) => Grow(originScale, 0.33f).OnComplete(() => isResized = false);
    public void ClickEffect(bool isImmediate) { }

    protected override void OnCreated()
    {
        base.OnCreated();
        originScale = Object.LocalScale;
    }

    /// <summary>The page of a clicked button may close before it has its old size again.</summary>
    protected override void OnEnabled()
    {
        if (isResized) Object.LocalScale = originScale;
        isResized = false;
    }

    protected override void OnDisabled() => Tweens.Kill(Id);

    Tween Grow(Vector3 to, float seconds)
    {
        Tweens.Kill(Id);
        return Object.ScaleTo(to, seconds).With(Ease.OutSine).As(Id);
    }
}
