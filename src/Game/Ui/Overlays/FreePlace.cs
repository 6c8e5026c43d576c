namespace PexloGames;

/// <summary>Finds free space between rectangles on the screen.</summary>
public static class FreePlace
{
    /// <summary>Rectangles that overlap by less than this count as free of each other.</summary>
    const float touching = 0.01f;

    /// <summary>The cost of leaving the last place, as a share of the way. Below 1, or it would never come back to where it belongs.</summary>
    const float loyalty = 0.9f;

    /// <summary>
    /// Returns how far a rectangle has to move up or down until it is on the screen and overlaps nothing, or null if there is no such
    /// place. It stays on the side that it had before until there is no room any more, so that it does not jump.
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

        float Effort(float lift) => MathF.Abs(lift) + MathF.Abs(lift - before) * loyalty;

        void Try(float lift)
        {
            if ((best is not { } known || Effort(lift) < Effort(known)) && IsFree(wanted with { Y = wanted.Y + lift }, taken, screen)) best = lift;
        }
    }

    public static Rect Around(Vector3 middle, Vector2 size) => new(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);

    public static bool IsFree(Rect place, List<Rect> taken, Rect screen)
    {
        if (place.Y < screen.Y - touching || place.Max.Y > screen.Max.Y + touching) return false;

        foreach (var other in taken)
            if (place.Within(other) is { Width: > touching, Height: > touching }) return false;
        return true;
    }
}
