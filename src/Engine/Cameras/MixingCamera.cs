namespace Engine;

/// <summary>Stands between its child cameras, as near to each as its weight says.</summary>
[Unfinished("the camera rig")]
public sealed class MixingCamera : VirtualCamera
{
    /// <summary>One for each child camera, in order.</summary>
    public float[] weights = [1, 0, 0];
}
