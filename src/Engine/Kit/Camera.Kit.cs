/*
 * Converts from screen to world by way of the viewport, passing Z through unchanged.
 */
using System.Numerics;

namespace Engine;

public partial class Camera
{
    public Vector3 FromScreen(Vector3 point) => FromViewport(new(ScreenToViewport(new(point.X, point.Y)), point.Z));
}
