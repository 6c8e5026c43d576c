namespace Engine;

/// <summary>Shows what the child camera sees that belongs to the state of a character.</summary>
[Unfinished("the camera rig")]
public sealed class StateDrivenCamera : VirtualCamera
{
    public Animator? animatedTarget;

    /// <summary>A state's name and the camera for it. In all other states the first child is used.</summary>
    public Dictionary<string, VirtualCamera> cameraOfState = [];
    public float blendSeconds = 0.5f;

    public VirtualCamera? LiveChild => null;
}
