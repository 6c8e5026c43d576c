namespace PexloGames;

/// <summary>Moves its object while the button is pressed.</summary>
public sealed class ButtonEffectDisplace : GraphicEffectBase, IButtonEffect
{
    /// <summary>True if the direction does not depend on the rotation of the button.</summary>
    public bool useLocalSpace = true;
    public Vector3 displacement = new(0, -3, 0);

    Vector3 originPos;
    bool isAway;

    public void PressEffect(bool isImmediate)
    {
        if (!isAway) UpdateOriginPos();
        isAway = true;
        var way = useLocalSpace ? Vector3.Transform(displacement, Quaternion.Inverse(Object.Rotation)) : displacement;
        Move(originPos + way, 0.1f);
    }

    public void ReleaseEffect(bool isImmediate)
    {
        if (isAway) Move(originPos, 0.2f).OnComplete(() => isAway = false);
    }

    public void ClickEffect(bool isImmediate) { }

    /// <summary>Has to be called after something else has moved the button.</summary>
    public void UpdateOriginPos() => originPos = Object.LocalPosition;

    protected override void OnGridReposition() => UpdateOriginPos();

    protected override void OnEnabled() => UpdateOriginPos();

    protected override void OnDisabled()
    {
        Tweens.Kill(Id);
        if (isAway) Object.LocalPosition = originPos;
        isAway = false;
    }

    Tween Move(Vector3 to, float seconds)
    {
        Tweens.Kill(Id);
        return Object.MoveLocalTo(to, seconds).With(Ease.OutSine).As(Id);
    }
}
