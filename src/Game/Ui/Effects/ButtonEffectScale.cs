namespace PexloGames;

/// <summary>Enlarges its object while the button is pressed.</summary>
public sealed class ButtonEffectScale : GraphicEffectBase, IButtonEffect
{
    public float scaleFactor = 1.1f;

    Vector3 originScale;

    public void PressEffect(bool isImmediate) => Grow(originScale * scaleFactor, 0.2f);
    public void ReleaseEffect(bool isImmediate) => Grow(originScale, 0.33f);
    public void ClickEffect(bool isImmediate) { }

    protected override void OnCreated()
    {
        base.OnCreated();
        originScale = Object.LocalScale;
    }

    protected override void OnDisabled() => Tweens.Kill(Id);

    void Grow(Vector3 to, float seconds)
    {
        Tweens.Kill(Id);
        Object.ScaleTo(to, seconds).With(Ease.OutSine).As(Id);
    }
}
