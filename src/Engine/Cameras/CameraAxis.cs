namespace Engine;

/// <summary>A value that the player's input drives, with a soft start and stop.</summary>
[ContentRecord, Unfinished("the camera rig")]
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
    public bool inverted;

    /// <summary>What every axis of the game reads: from the name of an input to its value.</summary>
    public static Func<string, float> Input
    {
        get => input.Value;
        set => input.Value = value;
    }
}

/// <summary>Moves an axis by hand, at the same pace whatever the axis itself would do.</summary>
[ContentRecord, Unfinished("the camera rig")]
public sealed class AxisDriver
{
    public float multiplier = 1;
    public float accelerationTime = 0.1f;
    public float decelerationTime = 0.1f;
    public string inputName = "";

    /// <summary>Whether the axis moved.</summary>
    public bool Update(float delta, CameraAxis axis) => false;
}
