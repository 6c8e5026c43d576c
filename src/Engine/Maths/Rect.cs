using System.Numerics;

namespace Engine;

/// <summary>A rectangle. y points up.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public static Rect Between(Vector2 low, Vector2 high) => new(low.X, low.Y, high.X - low.X, high.Y - low.Y);

    public Vector2 Min => new(X, Y);
    public Vector2 Max => new(X + Width, Y + Height);
    public Vector2 Size => new(Width, Height);
    public Vector2 Centre => new(X + Width / 2, Y + Height / 2);

    public bool Contains(Vector2 p) => p.X >= X && p.Y >= Y && p.X <= X + Width && p.Y <= Y + Height;

    /// <summary>The intersection. It is empty if the rectangles do not overlap.</summary>
    public Rect Within(Rect other)
    {
        var (low, high) = (Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));
        return Between(low, Vector2.Max(low, high));
    }
}
