using System.Runtime.InteropServices;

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

    /// <summary>
    /// Returns how far a rectangle has to move until it is on the screen and overlaps nothing, or null if there is no such place. Where
    /// it stood before it stays, as long as that is free. It rather goes far aside than away from what it belongs to.
    /// </summary>
    public static Vector2? Aside(Rect wanted, List<Rect> taken, Rect screen, Vector2 before, Rect? owner = null)
    {
        if (IsFreeAt(before)) return before;

        Vector2? best = null;
        float leastEffort = float.PositiveInfinity;
        Span<Rect> inColumn = stackalloc Rect[taken.Count];
        for (int column = 0; column <= 2 * taken.Count; column++)
        {
            float aside = Step(column, wanted.X, wanted.Max.X, screen.X, screen.Max.X, static other => (other.X, other.Max.X));
            var moved = wanted with { X = wanted.X + aside };
            if (MathF.Abs(aside) >= leastEffort || !IsBetweenSides(moved)) continue;

            int count = 0;
            foreach (var other in taken)
                if (MathF.Min(moved.Max.X, other.Max.X) - MathF.Max(moved.X, other.X) > touching) inColumn[count++] = other;
            for (int row = 0; row <= 2 * taken.Count; row++)
            {
                var step = new Vector2(aside, Step(row, wanted.Y, wanted.Max.Y, screen.Y, screen.Max.Y, static other => (other.Y, other.Max.Y)));
                float effort = Effort(step);
                if (effort < leastEffort && IsFree(moved with { Y = wanted.Y + step.Y }, inColumn[..count], screen)) (best, leastEffort) = (step, effort);
            }
        }
        return best;

        float Effort(Vector2 step) => step.Length() + (owner is { } its ? 2 * MathF.Max(0, GapTo(its, step) - GapTo(its, default)) : 0);
        float GapTo(Rect its, Vector2 step) =>
            Vector2.Max(Vector2.Zero, Vector2.Max(its.Min - wanted.Max - step, wanted.Min + step - its.Max)).Length();

        bool IsFreeAt(Vector2 step)
        {
            var place = wanted with { X = wanted.X + step.X, Y = wanted.Y + step.Y };
            return IsBetweenSides(place) && IsFree(place, taken, screen);
        }

        bool IsBetweenSides(Rect place) => place.X >= screen.X - touching && place.Max.X <= screen.Max.X + touching;

        // Onto the screen, or just before or behind one of the others.
        float Step(int number, float low, float high, float first, float last, Func<Rect, (float Low, float High)> sides)
        {
            if (number == 0) return MathF.Min(MathF.Max(0, first - low), last - high);

            var (before, behind) = sides(taken[(number - 1) / 2]);
            return number % 2 == 1 ? before - high : behind - low;
        }
    }

    public static Rect Around(Vector3 middle, Vector2 size) => new(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);

    public static bool IsFree(Rect place, List<Rect> taken, Rect screen) => IsFree(place, CollectionsMarshal.AsSpan(taken), screen);

    static bool IsFree(Rect place, ReadOnlySpan<Rect> taken, Rect screen)
    {
        if (place.Y < screen.Y - touching || place.Max.Y > screen.Max.Y + touching) return false;

        foreach (var other in taken)
            if (place.Within(other) is { Width: > touching, Height: > touching }) return false;
        return true;
    }
}
