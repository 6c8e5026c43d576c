namespace PexloGames;

/// <summary>Tells what a tap on the world hit, or that it hit nothing.</summary>
[Unfinished("it tells nothing")]
public sealed class CameraClickRaycaster : Component
{
    public float raycastDist = 100;

    public event Action<RayHit>? OnRaycastHit { add { } remove { } }
    public event Action? OnRaycastMiss { add { } remove { } }

    public float RaycastDist => raycastDist;
}
