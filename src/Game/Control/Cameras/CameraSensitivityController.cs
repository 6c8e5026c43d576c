namespace PexloGames;

/// <summary>The slider for the speed at which dragging turns the camera.</summary>
public sealed class CameraSensitivityController : RememberedSlider
{
    public const string PREFKEY_CAMERA_SENSITIVITY = "CAMERA_SENSITIVITY";

    static readonly PerGame<Signal<float>> sensitivityChanged = new(() => new());

    public float minSensitivity = 50, maxSensitivity = 150;

    public static Signal<float> OnSensitivityChanged => sensitivityChanged.Value;

    protected override string Key => PREFKEY_CAMERA_SENSITIVITY;
    protected override (float Least, float Most) Range => (minSensitivity, maxSensitivity);

    public static float GetCameraSensitivity() => Read(PREFKEY_CAMERA_SENSITIVITY);

    protected override void Tell(float value) => sensitivityChanged.Value.Raise(value);
}
