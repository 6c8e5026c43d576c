namespace Engine;

/// <summary>Changes an axis by an input, at a speed of its own.</summary>
[ContentRecord]
public sealed class AxisDriver
{
    public float multiplier = 1;
    public float accelerationTime = 0.1f;
    public float decelerationTime = 0.1f;
    public string inputName = "";

    AxisSpeed speed;

    /// <summary>Returns true if the player changes the axis.</summary>
    public bool Update(float delta, CameraAxis axis) => speed.Drive(axis, inputName, multiplier, accelerationTime, decelerationTime, delta);
}
