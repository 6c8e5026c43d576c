namespace Engine;

/// <summary>A value that the player's input drives, with a soft start and stop.</summary>
[ContentRecord]
public sealed class CameraAxis
{
    static readonly PerGame<Func<string, float>> input = new(() => static _ => 0);

    public float value;
    public float minimum, maximum;
    public bool wraps;

    /// <summary>Change per second at an input of 1.</summary>
    public float maximumSpeed;
    public float accelerationTime = 0.1f;
    public float decelerationTime = 0.1f;

    /// <summary>"Mouse X" or "Mouse Y"; without a name the player does not move it.</summary>
    public string inputName = "";
    public bool isInverted;

    AxisSpeed speed;

    /// <summary>What every axis of the game reads: from the name of an input to its value.</summary>
    public static Func<string, float> Input
    {
        get => input.Value;
        set => input.Value = value;
    }

    /// <summary>Moves on by an amount and stays in its range.</summary>
    public void Move(float by)
    {
        value += by;
        if (!wraps) value = Math.Clamp(value, minimum, maximum);
        else if (value > maximum || value < minimum) value -= (maximum - minimum) * MathF.Floor((value - minimum) / (maximum - minimum));
    }

    /// <summary>Whether the player moves it.</summary>
    internal bool ReadInput(float delta)
    {
        if (maximumSpeed == 0) return false;
        return speed.Drive(this, inputName, isInverted ? -maximumSpeed : maximumSpeed, accelerationTime, decelerationTime, delta);
    }
}

/// <summary>Moves an axis by hand, at the same pace whatever the axis itself would do.</summary>
[ContentRecord]
public sealed class AxisDriver
{
    public float multiplier = 1;
    public float accelerationTime = 0.1f;
    public float decelerationTime = 0.1f;
    public string inputName = "";

    AxisSpeed speed;

    /// <summary>Whether the player moves the axis.</summary>
    public bool Update(float delta, CameraAxis axis) => speed.Drive(axis, inputName, multiplier, accelerationTime, decelerationTime, delta);
}

struct AxisSpeed
{
    const float still = 1e-4f;

    float now;

    public bool Drive(CameraAxis axis, string inputName, float perInput, float accelerationTime, float decelerationTime, float delta)
    {
        float input = inputName == "" ? 0 : CameraAxis.Input(inputName), wanted = input * perInput;
        now = float.Lerp(now, wanted, Damping.Share(MathF.Abs(wanted) > MathF.Abs(now) ? accelerationTime : decelerationTime, delta));
        if (MathF.Abs(now) < still) now = 0;
        if (now != 0) axis.Move(now * delta);
        return MathF.Abs(input) > still;
    }
}
