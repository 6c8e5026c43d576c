namespace PexloGames;

/// <summary>A camera and the way that is meant for it.</summary>
public sealed class CameraPathUnit : Component
{
    public Camera camera = null!;
    public CameraPath path = null!;
}
