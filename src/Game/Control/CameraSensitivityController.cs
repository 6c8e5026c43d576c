namespace PexloGames;

/// <summary>The slider that says how far a drag turns the camera.</summary>
[Unfinished("the slider does nothing")]
public sealed class CameraSensitivityController : Component
{
    public const string PREFKEY_CAMERA_SENSITIVITY = "CAMERA_SENSITIVITY";

    public static event Action<float>? OnSensitivityChanged { add { } remove { } }

    public static float GetCameraSensitivity() => 100;
    public void Set(float sensitivity) { }
}
