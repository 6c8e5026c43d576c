namespace PexloGames;

public partial class UIFollowDistance
{
    public void ToggleChildVisibility(bool isShown) => SwitchChildren(isShown);

    /// <summary>The point in the world that is seen at a point of the screen, on the vertical plane at this depth.</summary>
    public static Vector3 GetWorldPositionOnPlane(Vector3 viewportPoint, float z)
    {
        if (gameCamera is not { } eye) return default;

        var ray = eye.RayThroughViewport(new(viewportPoint.X, viewportPoint.Y));
        return ray.Direction.Z == 0 ? ray.From : ray.At((z - ray.From.Z) / ray.Direction.Z);
    }
}
