using System.Numerics;

namespace Engine;

/// <summary>
/// A rectangle of the interface. Edges are distances inward from the parent's; what no edge holds is centred, and x and y (up) move
/// it from there. They are worked out when something they depend on changes, and then only write the object's local position, which
/// is the middle of the rectangle: afterwards tweens and game code may move it.
/// </summary>
[Unfinished("is not placed")]
public class Widget : Component
{
    public float? left, right, top, bottom;
    public float x, y, width, height;

    /// <summary>Without one it is drawn as its picture or font says.</summary>
    public Colour? color;
    public float alpha = 1;

    /// <summary>Higher ones lie in front of the others in their panel; among equals the later.</summary>
    public int depth;

    /// <summary>Width by height, kept when the side that leads changes; 0 leaves both alone.</summary>
    public float aspect;
    public LeadingSide leads;

    /// <summary>Its width or height has changed.</summary>
    public event Action? Resized;

    public virtual Colour Colour
    {
        get => color ?? Colour.White;
        set => color = value;
    }

    /// <summary>As it is after its edges were worked out.</summary>
    public Vector2 Size => new(width, height);

    /// <summary>Around the object's own origin.</summary>
    public Rect LocalRect => new(-Size.X / 2, -Size.Y / 2, Size.X, Size.Y);

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public Vector3[] LocalCorners
    {
        get
        {
            var r = LocalRect;
            return [new(r.Min, 0), new(r.X, r.Max.Y, 0), new(r.Max, 0), new(r.Max.X, r.Y, 0)];
        }
    }

    public Vector3[] WorldCorners => [.. LocalCorners.Select(Object.PointToWorld)];

    /// <summary>Lets go of all edges. The point is the lower left corner, from the parent's origin.</summary>
    public void SetRect(float fromX, float fromY, float newWidth, float newHeight)
    {
        left = right = top = bottom = null;
        (width, height) = (newWidth, newHeight);
        Object.LocalPosition = new(fromX + newWidth / 2, fromY + newHeight / 2, Object.LocalPosition.Z);
    }

    /// <summary>Works the edges out again at once, also if nothing seems to have changed.</summary>
    public void Place() => Resized?.Invoke();

    /// <summary>Holds the widget to the rectangle of another, with distances to the right and up from its four edges.</summary>
    public void AnchorTo(SceneObject target, float fromLeft = 0, float fromBottom = 0, float fromRight = 0, float fromTop = 0) =>
        (Object.Get<Anchors>() ?? Object.Add<Anchors>()).Set(target, fromLeft, fromBottom, fromRight, fromTop);

    /// <summary>What all widgets at and below the object cover, seen from it.</summary>
    public static Bounds BoundsBelow(SceneObject o, bool alsoInactive = false) => default;
}

public enum LeadingSide { Width, Height }
