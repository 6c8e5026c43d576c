namespace PexloGames;

/// <summary>A camera that stands and looks at somebody, and can be nudged with a finger.</summary>
[Unfinished("it does not look")]
public sealed class StationaryLookAtCamera : Component
{
    public SceneObject? Target { get => field.Alive(); set; }
    public bool CanMove { get; set; }

    public void LookAtTarget(SceneObject target, Vector3 lookAtOffset, Vector3 cameraOffset, bool moveWithTarget, bool snap) { }
    public void ChangeLookAtTarget(SceneObject target, StationaryCamOffsets offsets, bool snap) { }
    public void ChangeLookAtTarget(SceneObject target, bool snap) { }
    public void ChangeOffsets(StationaryCamOffsets offsets) { }
    public void Snap() { }
    public void ToggleMovement(bool on) { }
    public void ToggleLookAt(bool on) { }
}
