using System.Numerics;

namespace Engine;

/// <summary>
/// A rectangle of the interface. Its edges are distances from those of the parent. Without an edge it is centred, and x and y (up) move it
/// from there. The position is calculated only when something that it depends on changes, and is written to the object's local position
/// (the centre of the rectangle), so tweens and game code may move it afterwards. Without edges and size it is as large as its parent.
/// </summary>
[Order(Created = -100)]
public partial class Widget : Component
{
    public float? left, right, top, bottom;
    public float x, y, width, height;

    /// <summary>If it is not set, the colour of the picture or font is used.</summary>
    public Colour? color;

    /// <summary>The opacity of the widget and everything below it.</summary>
    public float alpha = 1;

    /// <summary>Widgets with a higher number are drawn in front of others in their panel; among equal ones the later one.</summary>
    public int depth;

    /// <summary>The ratio of width to height. The other side is calculated from the leading one. 0 keeps both independent.</summary>
    public float aspect;
    public LeadingSide leads;

    readonly record struct Inputs(Vector2 Parent, Vector2 Shift, float? Left, float? Right, float? Top, float? Bottom, float X, float Y, float Width,
        float Height, Vector2 Own);

    /// <summary>The offset by a list that is being scrolled.</summary>
    internal Vector2 Shift
    {
        get;
        set
        {
            var way = new Vector3(value - field, 0);
            field = value;
            placedFor = placedFor with { Shift = value };
            Object.LocalPosition += way;
        }
    }

    /// <summary>True if a grid, an anchor or code has set its position.</summary>
    bool isPutByOthers;
    Inputs placedFor;
    Vector2 size;

    /// <summary>Raised when its width or height has changed.</summary>
    public Signal Resized { get; } = new();

    public virtual Colour Colour
    {
        get => color ?? Colour.White;
        set => color = value;
    }

    /// <summary>The current size in units, calculated from its edges.</summary>
    public Vector2 Size
    {
        get
        {
            Follow(ParentSize);
            return size;
        }
    }

    /// <summary>The size at the last layout.</summary>
    internal Vector2 PlacedSize => size;

    /// <summary>Relative to the object's origin.</summary>
    public Rect LocalRect => new(-Size.X / 2, -Size.Y / 2, Size.X, Size.Y);

    /// <summary>The size of its content, for example of a label's text.</summary>
    protected virtual Vector2 OwnSize(Vector2 parent) => Vector2.Zero;

    /// <summary>Increases whenever its look changes. 0 means that it shows nothing.</summary>
    internal virtual int LookVersion => 0;

    /// <summary>Sets position and size, and releases all edges. The point is the lower left corner relative to the parent's origin.</summary>
    public void SetRect(float fromX, float fromY, float newWidth, float newHeight)
    {
        (width, height) = (newWidth, newHeight);
        PutAt(new(fromX + newWidth / 2, fromY + newHeight / 2));
    }

    /// <summary>Sets the position of the centre relative to the parent's origin. It releases all edges and keeps the size.</summary>
    public void PutAt(Vector2 middle)
    {
        left = right = top = bottom = null;
        isPutByOthers = true;
        var place = new Vector3(middle, Object.LocalPosition.Z);
        if (Object.LocalPosition != place) Object.LocalPosition = place;
    }

    /// <summary>Calculates its position again, even if nothing seems to have changed.</summary>
    public void Place()
    {
        placedFor = default;
        Follow(ParentSize);
    }

    /// <summary>Attaches the widget to the rectangle of another one. The distances are to the right and up from the target's four edges.</summary>
    public void AnchorTo(SceneObject target, float fromLeft = 0, float fromBottom = 0, float fromRight = 0, float fromTop = 0) =>
        (Object.Get<Anchors>() ?? Object.Add<Anchors>()).Set(target, fromLeft, fromBottom, fromRight, fromTop);

    /// <summary>The box around all widgets on the object and its descendants, relative to the object.</summary>
    public static Bounds BoundsBelow(SceneObject o, bool alsoInactive = false, bool measuresEmpty = true)
    {
        Bounds? all = null;
        _ = o.Get<Widget>()?.Size; // puts it where it belongs, before anything is measured from there
        if (!Matrix4x4.Invert(o.ToWorld, out var fromWorld)) return default;

        foreach (var widget in o.GetAllBelow<Widget>(alsoInactive))
        {
            var half = new Vector3(widget.Size / 2, 0);
            if (!measuresEmpty && widget.LookVersion == 0) continue;
            var own = new Bounds(-half, half).Through(widget.Object.ToWorld * fromWorld);
            all = all?.With(own) ?? own;
        }
        return all ?? default;
    }

    /// <summary>The size of the nearest widget above, or of the screen.</summary>
    internal static Vector2 SizeAround(SceneObject o)
    {
        for (var next = o.Parent; next.Alive() is { } above; next = above.Parent)
            if (above.GetWidget() is { } widget) return widget.Size;
        return Interface.Size;
    }

    internal virtual void Follow(Vector2 parent)
    {
        var now = new Inputs(parent, Shift, left, right, top, bottom, x, y, width, height, OwnSize(parent));
        if (now == placedFor) return;

        placedFor = now;
        var before = size;
        size = Measure(now);
        if (!isPutByOthers || left.HasValue || right.HasValue || top.HasValue || bottom.HasValue)
        {
            float fromLeft = left ?? parent.X - right - size.X ?? (parent.X - size.X) / 2 + x;
            float fromTop = top ?? parent.Y - bottom - size.Y ?? (parent.Y - size.Y) / 2 - y;
            var place = new Vector3(fromLeft + (size.X - parent.X) / 2, (parent.Y - size.Y) / 2 - fromTop, Object.LocalPosition.Z) + new Vector3(Shift, 0);
            if (Object.LocalPosition != place) Object.LocalPosition = place;
        }
        if (size != before) Resized.Raise();
    }

    protected internal override void OnCreated() => Follow(ParentSize);

    protected internal override void OnEnabled() => Follow(ParentSize);

    Vector2 ParentSize => SizeAround(Object);

    Vector2 Measure(in Inputs now)
    {
        var parent = now.Parent;
        bool isFree = !left.HasValue && !right.HasValue && !top.HasValue && !bottom.HasValue;
        if (isFree && width == 0 && height == 0 && now.Own == Vector2.Zero && GetType() == typeof(Widget)) return parent;

        float wide = width > 0 ? width : left.HasValue && right.HasValue ? parent.X - left.Value - right.Value : now.Own.X;
        float high = height > 0 ? height : top.HasValue && bottom.HasValue ? parent.Y - top.Value - bottom.Value : now.Own.Y;
        if (aspect > 0) (wide, high) = leads == LeadingSide.Width ? (wide, wide / aspect) : (high * aspect, high);
        return new(MathF.Max(0, wide), MathF.Max(0, high));
    }
}

public enum LeadingSide { Width, Height }
