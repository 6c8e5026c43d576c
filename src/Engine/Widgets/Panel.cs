using System.Numerics;

namespace Engine;

/// <summary>Holds widgets together: they fade and come to the front with it, and nothing of them shows outside if it clips.</summary>
public sealed class Panel : Component
{
    public float alpha = 1;

    /// <summary>Higher ones lie in front; what is in no panel lies at 0. One inside another never lies behind it.</summary>
    public int depth;

    public bool clip;

    /// <summary>What shows, around the object's origin; without one the object's own rectangle.</summary>
    public Rect? clipRect;
    public Vector2 clipOffset;

    /// <summary>
    /// A picture that cuts out what lies below this panel: only what lies on the picture shows. It is as large as fits into the visible part,
    /// and takes effect with <see cref="clip"/>.
    /// </summary>
    public string clipPicture = "";

    /// <summary>What shows of the things below, seen from the object.</summary>
    public Rect Shown
    {
        get
        {
            var rect = clipRect ?? Object.Get<Widget>()?.LocalRect ?? Around(Widget.SizeAround(Object));
            return rect with { X = rect.X + clipOffset.X, Y = rect.Y + clipOffset.Y };
        }
    }

    /// <summary>The same in the world: lower left, upper left, upper right, lower right.</summary>
    public Vector3[] WorldCorners => [.. Widget.CornersOf(Shown).Select(Object.PointToWorld)];

    /// <summary>What shows of things below the object, in units of the world, after all panels around them. Null is everything.</summary>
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
