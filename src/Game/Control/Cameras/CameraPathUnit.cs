namespace PexloGames;

/// <summary>A camera with its path.</summary>
public sealed class CameraPathUnit : Component
{
    public Camera camera = null!;
    public CameraPath path = null!;
}
