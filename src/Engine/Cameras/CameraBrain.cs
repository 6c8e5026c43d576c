namespace Engine;

/// <summary>Gives the camera beside it the pose and lens of the live virtual camera, and blends when another becomes live.</summary>
[Unfinished("the camera rig")]
public sealed class CameraBrain : Component
{
    public CameraBlend defaultBlend = new();

    /// <summary>Blends between certain cameras, by their objects' names. An empty name is any camera.</summary>
    public List<CameraBlend> blends = [];

    /// <summary>The new live camera, then the one before it. Comes before the picture is drawn.</summary>
    public event Action<VirtualCamera, VirtualCamera?>? Activated { add { } remove { } }

    public VirtualCamera? Live => null;
    public bool IsBlending => false;
}

[ContentRecord]
public sealed class CameraBlend
{
    public string from = "", to = "";

    /// <summary>0 cuts.</summary>
    public float seconds = 1;
}
