namespace Engine;

public static class CameraExtensions
{
    /// <summary>The flat area that an orthographic camera sees.</summary>
    public static Bounds OrthographicBounds(this Camera camera)
    {
        float height = camera.orthographicSize * 2;
        return Bounds.Around(camera.Object.Position, new(height * Screen.Width / Screen.Height, height, 0));
    }
}
