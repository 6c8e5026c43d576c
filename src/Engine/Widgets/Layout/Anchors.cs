using System.Numerics;

namespace Engine;

public enum AnchorUpdate { WhenEnabled, EveryFrame }

/// <summary>Attaches the edges of the widget beside it to other objects. An edge without a target stays where it is.</summary>
[Order(Created = -50)]
public sealed partial class Anchors : Component, IArranges
{
    public Anchor left = new(), right = new(), bottom = new(), top = new();
    public AnchorUpdate update;

    /// <summary>The distances are to the right and up from the target's four edges.</summary>
    public void Set(SceneObject? target, float fromLeft = 0, float fromBottom = 0, float fromRight = 0, float fromTop = 0)
    {
        left = new Anchor { target = target, relative = 0, absolute = fromLeft };
        bottom = new Anchor { target = target, relative = 0, absolute = fromBottom };
        right = new Anchor { target = target, relative = 1, absolute = fromRight };
        top = new Anchor { target = target, relative = 1, absolute = fromTop };
        Place();
    }

    /// <summary>Updates the widget at once.</summary>
    public void Place()
    {
        if (left.Holds(Object) is false && right.Holds(Object) is false && bottom.Holds(Object) is false && top.Holds(Object) is false) return;
        if (Object.Get<Widget>() is not { } widget) return;

        var own = widget.LocalRect;
        var place = Object.LocalPosition;
        float x0 = left.At(Object, 0) ?? place.X + own.X, x1 = right.At(Object, 0) ?? place.X + own.Max.X;
        float y0 = bottom.At(Object, 1) ?? place.Y + own.Y, y1 = top.At(Object, 1) ?? place.Y + own.Max.Y;
        widget.SetRect(x0, y0, MathF.Max(0, x1 - x0), MathF.Max(0, y1 - y0));
    }

    void IArranges.Arrange()
    {
        if (update == AnchorUpdate.EveryFrame) Place();
    }

    protected internal override void OnEnabled()
    {
        HearWhileOn(Screen.Resized, Place);
        Place();
    }
}

/// <summary>One edge: a relative position across the target, and an offset to the right or up.</summary>
[ContentRecord]
public sealed class Anchor
{
    public SceneObject? target;
    public float relative;
    public float absolute;

    internal bool Holds(SceneObject held) => target.Alive() is { } to && to != held;

    /// <summary>The position along x (0) or y (1), relative to the parent of the attached object.</summary>
    internal float? At(SceneObject held, int axis)
    {
        if (!Holds(held)) return null;

        var rect = RectOf(target!);
        var point = target!.PointToWorld(new Vector3(float.Lerp(rect.X, rect.Max.X, relative), float.Lerp(rect.Y, rect.Max.Y, relative), 0));
        return (held.Parent?.PointFromWorld(point) ?? point)[axis] + absolute;
    }

    static Rect RectOf(SceneObject o)
    {
        if (o.Get<Panel>() is { } panel) return panel.Shown;
        if (o.Get<Widget>() is { } widget) return widget.LocalRect;
        return o.Get<Interface>() is null ? default : new Rect(-Interface.Size.X / 2, -Interface.Size.Y / 2, Interface.Size.X, Interface.Size.Y);
    }
}
