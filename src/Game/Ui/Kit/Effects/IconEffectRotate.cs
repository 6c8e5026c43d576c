namespace PexloGames;

/// <summary>Rotates an icon to show whether something is open.</summary>
public sealed class IconEffectRotate : GraphicEffectBase, IToggleEffect, IButtonEffect
{
    const float seconds = 0.5f;

    /// <summary>True if every event adds the angle. Otherwise the icon turns to and fro.</summary>
    public bool isAdditive;
    public Vector3 toAngle = new(0, 0, 180);

    Quaternion originRot;

    public void OpenEffect(bool isImmediate)
    {
        Tweens.Kill(Id);
        (isAdditive ? Object.TurnBy(toAngle, seconds) : Object.TurnTo(toAngle, seconds)).With(Ease.InOutBack).As(Id);
    }

    public void CloseEffect(bool isImmediate)
    {
        if (isAdditive)
        {
            OpenEffect(isImmediate);
            return;
        }
        Tweens.Kill(Id);
        Object.TurnTo(originRot, seconds).With(Ease.InOutBack).As(Id);
    }

    public void PressEffect(bool isImmediate) { }
    public void ReleaseEffect(bool isImmediate) { }

    public void ClickEffect(bool isImmediate)
    {
        if (isAdditive) OpenEffect(isImmediate);
    }

    protected override void OnEnabled() => originRot = Object.LocalRotation;
}
