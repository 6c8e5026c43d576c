namespace PexloGames;

/// <summary>Sinks while a finger is on the button.</summary>
public sealed class ButtonEffectDisplace : GraphicEffectBase, IButtonEffect
{
    /// <summary>The way down is that of the world, also for a button that is turned.</summary>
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

    /// <summary>For those who have moved the button themselves.</summary>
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
