namespace PexloGames;

/// <summary>A camera with the object that marks its path.</summary>
public sealed class CameraPathUnit : Component
{
    public Camera camera = null!;
    public SceneObject path = null!;
}
