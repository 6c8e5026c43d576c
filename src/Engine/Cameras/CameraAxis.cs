namespace Engine;

/// <summary>A value that the player changes with an input. It accelerates and decelerates.</summary>
[ContentRecord]
public sealed class CameraAxis
{
    static readonly PerGame<Func<string, float>> input = new(() => static _ => 0);

    public float value;
    public float minimum, maximum;
    public bool wraps;

    /// <summary>The change per second at an input of 1.</summary>
    public float maximumSpeed;
    public float accelerationTime = 0.1f;
    public float decelerationTime = 0.1f;

    /// <summary>"Mouse X" or "Mouse Y". If it is empty, the player cannot change the value.</summary>
    public string inputName = "";
    public bool isInverted;

    AxisSpeed speed;

    /// <summary>Returns the value of an input by its name. All axes of the game use it.</summary>
    public static Func<string, float> Input
    {
        get => input.Value;
        set => input.Value = value;
    }

    /// <summary>Changes the value within its range.</summary>
    public void Move(float by)
    {
        value += by;
        if (!wraps) value = Math.Clamp(value, minimum, maximum);
        else if (value > maximum || value < minimum) value -= (maximum - minimum) * MathF.Floor((value - minimum) / (maximum - minimum));
    }

    /// <summary>Returns true if the player changes the value.</summary>
    internal bool ReadInput(float delta)
    {
        if (maximumSpeed == 0) return false;
        return speed.Drive(this, inputName, isInverted ? -maximumSpeed : maximumSpeed, accelerationTime, decelerationTime, delta);
    }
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
