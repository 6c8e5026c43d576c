/*
 * Holds the parts of the player's camera, which other code reaches through one shared instance per
 * game. Whoever sets it up assigns Instance and the parts, since nothing here does.
 */
namespace PexloGames;

/// <summary>The player's eye: what it follows, how a drag turns it, and which camera is live.</summary>
[Unfinished("it follows nobody")]
public sealed class GameCamera : Component
{
    public const string INPUT_MOUSE_X = "Mouse X", INPUT_MOUSE_Y = "Mouse Y";

    static readonly PerGame<GameCamera?> instance = new(() => null);

    public float recenterLerpTime = 999.2f;

    /// <summary>
    /// Can be null in spite of its type, because the stored value starts as null and the
    /// exclamation mark only quiets the compiler. The setter replaces the earlier camera.
    /// </summary>
    public static GameCamera Instance
    {
        get => instance.Value.Alive()!;
        set => instance.Value = value;
    }

    /// <summary>
    /// The parts marked null! are null until they are assigned, so that has to happen before anyone
    /// reads them.
    /// </summary>
    public CameraBrain Brain { get; set; } = null!;
    public Camera Camera { get; set; } = null!;
    public RaycastForInteractables InteractablesRaycaster { get; set; } = null!;
    public CameraClickRaycaster CameraClickRaycaster { get; set; } = null!;
    public float OverlayDrawDistance { get; set; } = 15;
    public TargetGroup lookatGroup { get; set; } = null!;
    public Bloom? bloomCamera { get; set; }
    public bool InputDisabled { get; set; }
    /// <summary>
    /// Looked up at each read, and null if the object has no such component.
    /// </summary>
    public CameraPreCullFix? CameraPreCullFix => Object.Get<CameraPreCullFix>();

    public void AdjustSensitivity(float newSensitivity) { }
    public void SetPlayerTamingSettings(bool isTaming) { }
    public void SetFollowTarget(SceneObject target) { }
    public void SetHeightRotations(float angleDiff) { }
    public void SetOrbitalRotations(float angleDiff) { }
    public void AdjustOrbitalRotations(float angleDiff) { }
    public void ResetOrbitalRotations() { }
    public void SetGroundFollowCameraSettings(GroundFollowCamSettings camSettings, float setDirection) { }
}
