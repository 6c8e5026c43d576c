using System.Numerics;

namespace Engine;

/// <summary>The area in which a widget can be touched. If it is disabled, touches reach the widget behind.</summary>
public sealed partial class WidgetCollider : Component
{
    /// <summary>0 uses the widget's size.</summary>
    public Vector2 size;
    public Vector2 centre;

    /// <summary>False if it is disabled or blocked by an object above it.</summary>
    public bool TakesTouches
    {
        get
        {
            for (SceneObject? next = Object; next.Alive() is { } here; next = here.Parent)
                if (here.Get<ITouchGuard>() is { KeepsOff: true }) return false;
            return Enabled;
        }
    }

    internal bool Covers(Vector3 worldPoint)
    {
        var reach = (size != Vector2.Zero ? size : Object.Get<Widget>()?.PlacedSize ?? Vector2.Zero) / 2;
        var world = Object.ToWorld;
        var from = new Vector2(worldPoint.X - world.M41, worldPoint.Y - world.M42);
        if (world.M12 == 0 && world.M21 == 0)
            return MathF.Abs(from.X - centre.X * world.M11) <= reach.X * MathF.Abs(world.M11)
                && MathF.Abs(from.Y - centre.Y * world.M22) <= reach.Y * MathF.Abs(world.M22);

        var local = Object.PointFromWorld(worldPoint with { Z = world.M43 });
        return MathF.Abs(local.X - centre.X) <= reach.X && MathF.Abs(local.Y - centre.Y) <= reach.Y;
    }
}

/// <summary>Can block touches for its object and everything below it, without disabling anything.</summary>
public interface ITouchGuard : IComponent
{
    bool KeepsOff { get; }
}
