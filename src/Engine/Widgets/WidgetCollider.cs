using System.Numerics;

namespace Engine;

/// <summary>Where a widget can be touched. Disabled, whatever lies behind gets the touch.</summary>
public sealed class WidgetCollider : Component
{
    /// <summary>0 is as large as the widget.</summary>
    public Vector2 size;
    public Vector2 centre;

    /// <summary>Covers all widgets at and below the object.</summary>
    public void Fit()
    {
        var bounds = Widget.BoundsBelow(Object);
        size = new(bounds.Size.X, bounds.Size.Y);
        centre = new(bounds.Centre.X, bounds.Centre.Y);
    }
}
