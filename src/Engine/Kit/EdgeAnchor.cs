/*
 * Computes a place from a side and two offsets within a rectangle, which has the size of the
 * container's widget or else of the whole interface. This happens when the component is enabled
 * and whenever Arrange is called, but only if one of these values has changed since the last time.
 */
using System.Numerics;

namespace Engine;

public enum Side { BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, Centre }

/// <summary>Keeps its object at an edge of the screen or of another widget.</summary>
[Order(Created = -50)]
public sealed class EdgeAnchor : Component, IArranges
{
    public Side side = Side.Centre;

    /// <summary>In widths and heights of the container.</summary>
    public Vector2 relativeOffset;

    /// <summary>In units.</summary>
    public Vector2 offset;
    public SceneObject? container;

    (Side, Vector2, Vector2, Rect) placedFor;

    void IArranges.Arrange()
    {
        var size = container.Alive()?.Get<Widget>()?.Size ?? Interface.Size;
        var rect = new Rect(-size.X / 2, -size.Y / 2, size.X, size.Y);
        var now = (side, relativeOffset, offset, rect);
        if (now == placedFor) return;

        placedFor = now;
        var from = container.Alive() ?? Object.GetAbove<Interface>()?.Object;
        // The middle is 0. TopRight in 800 x 600 gives (0.5, 0.5) * size = (400, 300), and an
        // offset of (-10, -10) makes it (390, 290).
        var point = new Vector3((Share(side) - new Vector2(0.5f) + relativeOffset) * size + offset, 0);
        // Z is kept, so only the place on the plane changes.
        Object.Position = (from.Alive()?.PointToWorld(point) ?? point) with { Z = Object.Position.Z };
    }

    protected internal override void OnEnabled() => ((IArranges)this).Arrange();

    static Vector2 Share(Side side) => side switch
    {
        Side.BottomLeft => new(0, 0),
        Side.Left => new(0, 0.5f),
        Side.TopLeft => new(0, 1),
        Side.Top => new(0.5f, 1),
        Side.TopRight => new(1, 1),
        Side.Right => new(1, 0.5f),
        Side.BottomRight => new(1, 0),
        Side.Bottom => new(0.5f, 0),
        _ => new(0.5f),
    };
}
