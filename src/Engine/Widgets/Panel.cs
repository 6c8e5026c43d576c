using System.Numerics;

namespace Engine;

/// <summary>Groups widgets: they fade together, are sorted together, and can be clipped to the panel's rectangle.</summary>
public sealed partial class Panel : Component
{
    public float alpha = 1;

    /// <summary>
    /// Panels with a higher number are drawn in front; widgets without a panel are at 0. A nested panel is never behind its parent.
    /// </summary>
    public int depth;

    public bool clip;

    /// <summary>The visible area relative to the object. If it is not set, the object's own rectangle is used.</summary>
    public Rect? clipRect;
    public Vector2 clipOffset;

    /// <summary>
    /// A picture that clips everything below this panel: only what is on the picture is visible. It is scaled to fit into the visible area,
    /// and needs <see cref="clip"/>.
    /// </summary>
    public string clipPicture = "";

    /// <summary>The visible area relative to the object.</summary>
    public Rect Shown
    {
        get
        {
            var rect = clipRect ?? Object.Get<Widget>()?.LocalRect ?? Around(Widget.SizeAround(Object));
            return rect with { X = rect.X + clipOffset.X, Y = rect.Y + clipOffset.Y };
        }
    }

    /// <summary>
    /// The visible area of everything below the object in world units, limited by all panels around it. Null if nothing is clipped.
    /// </summary>
    public static Rect? ClipAround(SceneObject o)
    {
        Rect? all = null;
        for (SceneObject? next = o; next.Alive() is { } here; next = here.Parent)
            if (here.Get<Panel>() is { clip: true } panel) all = all?.Within(panel.WorldRect) ?? panel.WorldRect;
        return all;
    }

    internal Rect WorldRect
    {
        get
        {
            var shown = Shown;
            Vector3 a = Object.PointToWorld(new(shown.Min, 0)), b = Object.PointToWorld(new(shown.Max, 0));
            return Rect.Between(new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y)), new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y)));
        }
    }

    static Rect Around(Vector2 size) => new(-size.X / 2, -size.Y / 2, size.X, size.Y);
}
