namespace PexloGames;

/// <summary>Finds room on a crowded screen.</summary>
public static class FreePlace
{
    /// <summary>Rectangles that only touch leave each other alone.</summary>
    const float touching = 0.01f;

    /// <summary>
    /// The shortest way up or down after which a rectangle lies on the screen and on nothing that is taken; null if there is none.
    /// The side that it went to before is preferred, so that it does not jump to and fro.
    /// </summary>
    public static float? Lift(Rect wanted, List<Rect> taken, Rect screen, float before = 0)
    {
        float? best = null;
        Try(MathF.Min(MathF.Max(0, screen.Y - wanted.Y), screen.Max.Y - wanted.Max.Y));
        if (best == 0) return 0;

        foreach (var other in taken)
        {
            Try(other.Y - wanted.Max.Y);
            Try(other.Max.Y - wanted.Y);
        }
        return best;

        float Effort(float lift) => MathF.Abs(lift) + MathF.Abs(lift - before) / 2;

        void Try(float lift)
        {
            if ((best is not { } known || Effort(lift) < Effort(known)) && IsFree(wanted with { Y = wanted.Y + lift }, taken, screen)) best = lift;
        }
    }

    public static Rect Around(Vector3 middle, Vector2 size) => new(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);

    static bool IsFree(Rect place, List<Rect> taken, Rect screen)
    {
        if (place.Y < screen.Y - touching || place.Max.Y > screen.Max.Y + touching) return false;

        foreach (var other in taken)
            if (place.Within(other) is { Width: > touching, Height: > touching }) return false;
        return true;
    }
}
