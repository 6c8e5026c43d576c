/*
 * While shaking, sets the rotation from the sine of perc. Once IsShaking is false, Tick turns the
 * object back to the rotation stored at the start and then disables the component, which setting
 * IsShaking to true enables again.
 */
namespace PexloGames;

/// <summary>Swings its object from side to side, and lets it come to rest at the end.</summary>
public sealed partial class ShakingUI : Component
{
    /// <summary>
    /// In degrees. Tick halves it because the dot product of two unit quaternions is the cosine of
    /// half the angle between them.
    /// </summary>
    const float straightEnough = 0.1f;

    /// <summary>In degrees.</summary>
    public float maxShakeAngle = 25;
    public float angularSpeed = 2;

    Quaternion initialRotation;
    float perc;

    public bool IsShaking
    {
        get;
        set
        {
            field = value;
            if (value) Enabled = true;
        }
    }

    protected override void OnStarted()
    {
        initialRotation = Object.LocalRotation;
        IsShaking = true;
    }

    protected override void Tick()
    {
        if (IsShaking)
        {
            // A full swing is 2 units, so at speed 2 it takes one second. At 0.5 the sine is 1 and
            // the angle is maxShakeAngle.
            perc += Delta * angularSpeed;
            if (perc > 2) perc -= 2;
            Object.LocalRotation = Quaternion.CreateFromAxisAngle(Object.Forward, MathF.Sin(perc * MathF.PI) * maxShakeAngle * MathF.PI / 180);
        }
        else if (MathF.Abs(Quaternion.Dot(Object.LocalRotation, initialRotation)) < MathF.Cos(straightEnough / 2 * MathF.PI / 180))
            Object.LocalRotation = Quaternion.Slerp(Object.LocalRotation, initialRotation, Math.Min(1, Delta * angularSpeed));
        else Enabled = false;
    }
}
