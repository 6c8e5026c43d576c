/*
 * Finds the rectangle that belongs to a point, and follows straight lines from rectangle to
 * rectangle. Find searches the tile under the point and falls back on FindAround, while
 * NearestInRegion scans the rectangles of one connected region. Walk crosses borders through the
 * edges that Leave and Beside pick, and IsNarrow measures free room with short walks. Positions on
 * the map are in cells from its corner, with Y standing for the world's Z, and OnSurface adds the
 * height. Rectangle numbers hold only until the next Carve, which may refill their slots.
 */
using System.Numerics;

namespace Engine;

/// <summary>A point on the walkable ground of a map.</summary>
readonly record struct NavPlace(int Rect, Vector3 Point);

/// <summary>Finds points on the map and walks in straight lines. Internal lengths are in cells.</summary>
sealed partial class NavMap
{
    const float inset = 0.02f; // keeps points inside their rectangle despite rounding
    const float slack = 1e-3f; // of lines that should meet a corner or run along a border

    /// <summary>
    /// The result keeps its fraction, and is negative or too large for points off the map.
    /// </summary>
    public Vector2 ToCells(Vector3 point) => (new Vector2(point.X, point.Z) - corner) / Cell;

    /// <summary>From above.</summary>
    public Vector2 ToWorld(Vector2 cells) => corner + cells * Cell;

    /// <summary>The point on the ground or floor of a rectangle.</summary>
    public Vector3 OnSurface(int rect, Vector2 cells)
    {
        var at = corner + cells * Cell;
        var sheet = tiles[rects[rect].Tile].Sheets[rects[rect].Sheet];
        if (sheet.Heights is null) return new(at.X, ground!.HeightAt(at.X, at.Y), at.Y);

        // Clamped before the fraction is cut off: on a right border at 64, the cell would
        // otherwise be 64, which wraps to column 0 of the tile. Floors are flat within a cell,
        // whereas terrain is read at the exact position.
        var inside = Inside(rects[rect], cells);
        return new(at.X, CellHeight(sheet, (int)inside.X, (int)inside.Y), at.Y);
    }

    /// <summary>
    /// Terrain sheets have no heights of their own; those of solids do.
    /// </summary>
    public bool IsBuilt(int rect) => tiles[rects[rect].Tile].Sheets[rects[rect].Sheet].Heights is not null;

    /// <summary>Finds the place directly below or above the point, or else the nearest one within reach.</summary>
    public bool Find(Vector3 point, float reach, AreaMask areas, out NavPlace nearest)
    {
        var cells = ToCells(point);
        nearest = default;
        float best = float.PositiveInfinity;
        // Checked before the casts, which cut towards zero and would take -0.5 for cell 0.
        if (cells.X >= 0 && cells.Y >= 0 && cells.X < across * NavSheet.Cells && cells.Y < along * NavSheet.Cells)
        {
            int x = (int)cells.X;
            int z = (int)cells.Y;
            var tile = tiles[((int)cells.Y >> 6) * across + ((int)cells.X >> 6)];
            for (int i = tile.First; i < tile.First + tile.Room; i++)
            {
                ref var rect = ref rects[i];
                // Right and Far are exclusive. Unused slots have a Right of 0, so they drop out
                // here too.
                if (x < rect.Left || x >= rect.Right || z < rect.Near || z >= rect.Far || !areas.Has(rect.Area)) continue;

                var there = OnSurface(i, cells);
                // Storeys may lie above one another, and the smallest difference in height wins:
                // from 3, a floor at 4 beats one at 0.
                if (MathF.Abs(there.Y - point.Y) >= best) continue;
                best = MathF.Abs(there.Y - point.Y);
                nearest = new(i, there);
            }
        }
        // If nothing lies above or below, best is still infinite and the wider search runs. On
        // false, nearest may hold a place that is out of reach, so read it only after true.
        return best <= reach || FindAround(point, cells, reach, areas, ref nearest);
    }

    /// <summary>
    /// Compares squared distances in space, starting from the reach. The distance on the plane
    /// can't be larger than the full one, so it rules out rectangles before their height is looked
    /// up.
    /// </summary>
    bool FindAround(Vector3 point, Vector2 cells, float reach, AreaMask areas, ref NavPlace nearest)
    {
        float best = reach * reach;
        bool isFound = false;
        // TileOf expects world units from the corner, hence the factor. It also clamps, so a point
        // off the map still searches the border tiles.
        int left = TileOf((cells.X * Cell) - reach, across), right = TileOf((cells.X * Cell) + reach, across);
        int near = TileOf((cells.Y * Cell) - reach, along), far = TileOf((cells.Y * Cell) + reach, along);
        for (int z = near; z <= far; z++)
            for (int x = left; x <= right; x++)
            {
                var tile = tiles[z * across + x];
                for (int i = tile.First; i < tile.First + tile.Room; i++)
                {
                    ref var rect = ref rects[i];
                    if (rect.Right == 0 || !areas.Has(rect.Area)) continue;

                    var closest = Inside(rect, cells);
                    if (Vector2.DistanceSquared(closest, cells) * Cell * Cell > best) continue;
                    var there = OnSurface(i, closest);
                    float distance = Vector3.DistanceSquared(there, point);
                    if (distance > best) continue;
                    best = distance;
                    nearest = new(i, there);
                    isFound = true;
                }
            }
        return isFound;
    }

    /// <summary>The place nearest to a point that is connected with the starting place.</summary>
    public NavPlace NearestInRegion(int start, Vector3 point, AreaMask areas)
    {
        // The starting rectangle must be in one of these areas; number 0 is shared by everything
        // outside them and by unused slots.
        var region = RegionsFor(areas);
        var cells = ToCells(point);
        float best = float.PositiveInfinity;
        NavPlace nearest = default;
        for (int i = 0; i < RectCount; i++)
        {
            if (region[i] != region[start]) continue;
            var closest = Inside(rects[i], cells);
            // The flat part of the squared distance; if it is no better than the best so far, the
            // height can't help.
            float level = Vector2.DistanceSquared(closest, cells) * Cell * Cell;
            if (level >= best) continue;
            var there = OnSurface(i, closest);
            float distance = level + (there.Y - point.Y) * (there.Y - point.Y);
            if (distance < best) (best, nearest) = (distance, new(i, there));
        }
        return nearest;
    }

    /// <summary>Walks in a straight line. At the edge of the walkable ground it stops or slides along, and returns false.</summary>
    public bool Walk(ref int at, ref Vector2 cells, Vector2 to, AreaMask areas, bool slides)
    {
        // Bounds the loop in case rounding sends the line back and forth between rectangles; the
        // walk then fails where it has got to.
        const int mostSteps = 300;
        // Stays false after a slide, so true means that the original target was reached.
        bool arrives = true;
        for (int i = 0; i < mostSteps; i++)
        {
            ref var rect = ref rects[at];
            if (to.X >= rect.Left && to.X <= rect.Right && to.Y >= rect.Near && to.Y <= rect.Far)
            {
                cells = arrives ? to : Inside(rect, to); // exact, or small steps over a border would be lost
                return arrives;
            }

            var way = to - cells;
            // The share of the remaining way up to each border. From (2, 1) to (10, 3) with Right
            // = 6 and Far = 4, these are 0.5 and 1.5, so the line leaves through the right side at
            // (6, 2). An axis without movement never comes first.
            float shareX = way.X == 0 ? float.PositiveInfinity : ((way.X > 0 ? rect.Right : rect.Left) - cells.X) / way.X;
            float shareZ = way.Y == 0 ? float.PositiveInfinity : ((way.Y > 0 ? rect.Far : rect.Near) - cells.Y) / way.Y;
            var exit = Vector2.Clamp(cells + way * MathF.Max(0, MathF.Min(shareX, shareZ)), new(rect.Left, rect.Near), new(rect.Right, rect.Far));
            bool leavesAlongX = shareX <= shareZ;
            // Tries the border that is met first, then the other one if the line passes within the
            // slack of a corner, and last a neighbour along whose border the line runs.
            if (Leave(at, leavesAlongX, way, exit, areas) is var next and >= 0
                || MathF.Abs(shareX - shareZ) * way.Length() < slack && (next = Leave(at, !leavesAlongX, way, exit, areas)) >= 0
                || (next = Beside(at, leavesAlongX, way, exit, areas)) >= 0)
            {
                (at, cells) = (next, exit);
                continue;
            }

            arrives = false;
            cells = Inside(rect, exit);
            if (!slides) return false;
            // Gives up the blocked direction and keeps the other: stopped at a right border of 6,
            // a target of (10, 3) becomes (5.98, 3).
            if (leavesAlongX) to.X = cells.X;
            else to.Y = cells.Y;
        }
        return false;
    }

    /// <summary>True if there is less room than that beside a point, to both sides together, in any direction.</summary>
    public bool IsNarrow(int rect, Vector2 cells, float width, AreaMask areas)
    {
        // Makes the diagonals about one unit long, so that each probe covers the same width.
        const float diagonal = 0.7071f;
        return IsNarrowAlong(new(1, 0)) || IsNarrowAlong(new(0, 1)) || IsNarrowAlong(new(diagonal, diagonal)) || IsNarrowAlong(new(diagonal, -diagonal));

        bool IsNarrowAlong(Vector2 way)
        {
            float room = RoomTowards(way * width);
            // One side with full width is enough, and the second walk is skipped. With a width of
            // 4, room of 1 and 2 makes 3, which is narrow.
            return room < width && room + RoomTowards(way * -width) < width;
        }

        float RoomTowards(Vector2 way)
        {
            // Walk moves both values, so each probe starts from copies.
            var (at, reached) = (rect, cells);
            return Walk(ref at, ref reached, cells + way, areas, slides: false) ? width : Vector2.Distance(reached, cells);
        }
    }

    /// <summary>
    /// Finds the neighbour behind the side that the line crosses, at the exit's position along that
    /// side, or -1 if there is none in these areas. The slack lets a line through that just misses
    /// the end of an edge.
    /// </summary>
    int Leave(int from, bool alongX, Vector2 way, Vector2 exit, AreaMask areas)
    {
        var side = alongX ? way.X > 0 ? NavSide.Right : NavSide.Left : way.Y > 0 ? NavSide.Far : NavSide.Near;
        float at = alongX ? exit.Y : exit.X;
        foreach (var edge in EdgesOf(from))
            if (edge.Side == side && at >= edge.From - slack && at <= edge.Until + slack && areas.Has(rects[edge.To].Area)) return edge.To;
        return -1;
    }

    /// <summary>
    /// The neighbour along whose border the line runs, if it goes on where this rectangle ends. Paths round a corner run exactly there.
    /// </summary>
    int Beside(int from, bool alongX, Vector2 way, Vector2 exit, AreaMask areas)
    {
        ref var rect = ref rects[from];
        foreach (var edge in EdgesOf(from))
        {
            bool isAlongZ = edge.Side is NavSide.Left or NavSide.Right;
            // Only borders parallel to the movement matter: a line along X can run on the near or
            // far side, not on the left or right.
            if (isAlongZ == alongX) continue;

            float line = edge.Side switch { NavSide.Left => rect.Left, NavSide.Right => rect.Right, NavSide.Near => rect.Near, _ => rect.Far };
            float off = MathF.Abs((isAlongZ ? exit.X : exit.Y) - line), at = isAlongZ ? exit.Y : exit.X;
            if (off > slack || at < edge.From - slack || at > edge.Until + slack) continue;

            ref var next = ref rects[edge.To];
            // How far the neighbour goes on beyond the exit. If this rectangle ends at X = 6 and
            // the neighbour at 9, 3 remain; one that ends at 6 as well would bring no progress.
            float ahead = alongX ? way.X > 0 ? next.Right - at : at - next.Left : way.Y > 0 ? next.Far - at : at - next.Near;
            if (ahead > slack && areas.Has(next.Area)) return edge.To;
        }
        return -1;
    }

    /// <summary>
    /// Also keeps a later cast to int inside the rectangle, whose Right and Far are exclusive: 6
    /// becomes 5.98 and so cell 5.
    /// </summary>
    static Vector2 Inside(in NavRect rect, Vector2 cells) =>
        Vector2.Clamp(cells, new(rect.Left + inset, rect.Near + inset), new(rect.Right - inset, rect.Far - inset));
}
