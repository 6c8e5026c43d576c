namespace PexloGames;

/// <summary>A camera for touch screens: one finger moves it, two fingers turn or zoom it.</summary>
public sealed class TouchCamera : Component
{
    public float moveSpeed = 1;
    public float rotateSpeed = 0.5f;

    /// <summary>Above this value two fingers count as moving in the same direction.</summary>
    public float rotateThreshold = 0.25f;

    protected override void Tick()
    {
        if (Input.Touches is [var one]) MoveBy(new Vector3(-one.Moved * moveSpeed * Time.Delta, 0));
        else if (Input.Touches is [var first, var second])
        {
            if (Vector2.Dot(first.Moved, second.Moved) > rotateThreshold) Swipe((first.Moved + second.Moved) / 2);
            else Pinch(first, second);
        }
    }

    void Swipe(Vector2 way)
    {
        var turn = Turn.Angles(Object.LocalRotation * Turn.By(new(way.Y * rotateSpeed * Time.Delta, way.X * rotateSpeed * Time.Delta, 0)));
        Object.LocalRotation = Turn.By(turn with { Z = 0 });
    }

    void Pinch(Touch first, Touch second)
    {
        float before = Vector2.Distance(first.Position - first.Moved, second.Position - second.Moved);
        MoveBy(new(0, 0, (Vector2.Distance(first.Position, second.Position) - before) * moveSpeed * Time.Delta));
    }

    void MoveBy(Vector3 way) => Object.Position += Vector3.Transform(way, Object.Rotation);
}
