namespace PexloGames;

/// <summary>The slider that says how far a drag turns the camera.</summary>
public sealed class CameraSensitivityController : Component
{
    public const string PREFKEY_CAMERA_SENSITIVITY = "CAMERA_SENSITIVITY";

    const float usual = 100;

    static readonly PerGame<Action<float>?> sensitivityChanged = new(() => null);

    public float minSensitivity = 50, maxSensitivity = 150;
    public Slider uiSlider = null!;

    public static event Action<float>? OnSensitivityChanged
    {
        add => sensitivityChanged.Value += value;
        remove => sensitivityChanged.Value -= value;
    }

    public static float GetCameraSensitivity() => Preferences.Plain.GetFloat(PREFKEY_CAMERA_SENSITIVITY, usual);

    public void Set(float sensitivity)
    {
        float value = Math.Clamp(sensitivity, minSensitivity, maxSensitivity);
        uiSlider.Value = Numbers.Share(minSensitivity, maxSensitivity, value);
        Preferences.Plain.SetFloat(PREFKEY_CAMERA_SENSITIVITY, value);
        sensitivityChanged.Value?.Invoke(value);
    }

    protected override void OnStarted()
    {
        Set(GetCameraSensitivity());
        uiSlider.Changed.Set(() => Set(float.Lerp(minSensitivity, maxSensitivity, uiSlider.Value)));
    }
}
