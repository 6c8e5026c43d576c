namespace PexloGames;

/// <summary>Models and sprites below it show only inside a circle.</summary>
public sealed class CircleClipper : Component
{
    public Vector2 offset;
    public float radius = 100;

    /// <summary>In the world: the middle, the radius and nothing, as shaders read it.</summary>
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
