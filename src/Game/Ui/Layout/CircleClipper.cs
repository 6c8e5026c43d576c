namespace PexloGames;

/// <summary>Clips models and sprites below it to a circle.</summary>
public sealed class CircleClipper : Component
{
    public Vector2 offset;
    public float radius = 100;

    /// <summary>The middle (x, y) and the radius (z) in the world, in the form that shaders read.</summary>
    public Vector4 WorldCircle
    {
        get
        {
            var middle = Object.PointToWorld(new(offset, 0));
            var world = Object.ToWorld;
            float scale = MathF.Max(new Vector3(world.M11, world.M12, world.M13).Length(), new Vector3(world.M21, world.M22, world.M23).Length());
            return new(middle.X, middle.Y, radius * scale, 0);
        }
    }
}
