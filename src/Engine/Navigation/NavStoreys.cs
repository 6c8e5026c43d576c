/*
 * Turns the solids of one tile into walkable floors. Raise records for each cell the height ranges
 * that solids occupy and the surfaces that could carry an agent. Build then clears ground cells
 * without room, filters the surfaces and lets Storey gather connected ones into sheets by flood
 * fill. The arrays hold the head of a linked list for each cell, or -1 for none, and the links are
 * indices into two lists shared by all cells. Build resets all of this first, so one instance can
 * serve one tile after another.
 */
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Adds built objects to a tile: they block the ground below and around them, and can be walked on.</summary>
sealed class NavStoreys(NavSources sources)
{
    const int cells = NavSheet.Cells;
    const float buried = 0.05f; // a floor that is higher by less than this replaces the lower one

    static readonly float flattest = MathF.Cos(NavMap.SteepestSlope);

    readonly record struct Span(float Bottom, float Top, int Next);
    readonly record struct Floor(float Height, int Next);

    // For each cell: occupied height ranges within the agent's radius and directly above, and possible floors.
    readonly int[] reaching = new int[cells * cells], filling = new int[cells * cells], floors = new int[cells * cells];
    readonly List<Span> spans = [];
    readonly List<Floor> floorList = [];

    /// <summary>Removes the blocked cells from the ground, which is the first sheet, and adds the floors above it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Build(float left, float near, List<(int Solid, int Part)> solids, List<NavSheet> sheets)
    {
        Array.Fill(reaching, -1);
        Array.Fill(filling, -1);
        Array.Fill(floors, -1);
        spans.Clear();
        floorList.Clear();
        foreach (var (solid, part) in solids) Raise(sources.Solids[solid][part], left, near);

        var ground = sheets[0];
        for (int i = 0; i < cells * cells; i++)
        {
            // Raise adds a floor only where a solid reaches the cell, so a cell without a span
            // keeps its ground and has no floors to filter.
            if (reaching[i] < 0) continue;
            var (x, z) = (left + (i % cells + 0.5f) * NavMap.Cell, near + (i / cells + 0.5f) * NavMap.Cell);
            float? soil = sources.Ground?.HeightAt(x, z);
            if (soil is { } height && !IsFree(i, height)) ground.Rows[i / cells] &= ~(1UL << i % cells);

            int kept = -1;
            // Without terrain, soil is null and the comparison is false, so no floor counts as
            // underground. Survivors are appended as new entries, which leaves the chain being
            // read intact.
            for (int at = floors[i]; at >= 0; at = floorList[at].Next)
                if (!(floorList[at].Height <= soil) && IsFree(i, floorList[at].Height) && !IsKnown(kept, floorList[at].Height))
                {
                    floorList.Add(floorList[at] with { Next = kept });
                    kept = floorList.Count - 1;
                }
            floors[i] = kept;
        }
        // Runs after all cells are filtered, because a storey spreads into neighbouring cells.
        // Each call takes at least the floor it starts from, so the inner loop ends.
        for (int i = 0; i < cells * cells; i++)
            while (floors[i] >= 0) sheets.Add(Storey(i));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Raise(in Piece solid, float left, float near)
    {
        var own = solid.Bounds;
        var bounds = own.Grown(NavMap.AgentRadius);
        int first = Math.Max(0, (int)((bounds.Min.X - left) / NavMap.Cell)), last = Math.Min(cells - 1, (int)((bounds.Max.X - left) / NavMap.Cell));
        int end = Math.Min(cells - 1, (int)((bounds.Max.Z - near) / NavMap.Cell));
        for (int row = Math.Max(0, (int)((bounds.Min.Z - near) / NavMap.Cell)); row <= end; row++)
            for (int column = first; column <= last; column++)
            {
                float x = left + (column + 0.5f) * NavMap.Cell, z = near + (row + 0.5f) * NavMap.Cell;
                int i = row * cells + column;
                // Where the solid's whole height is already occupied, another span would add
                // nothing, but its floor must still be looked for below.
                if (!IsFilled(reaching[i], own.Min.Y, own.Max.Y))
                {
                    if (!solid.Fills(x, z, NavMap.AgentRadius, out float bottom, out float top)) continue;
                    Fill(reaching, i, bottom, top);
                }
                // The margin of the agent's radius only blocks. Filling and floors come from cells
                // whose middle lies within the solid's own bounds.
                if (x < own.Min.X || x > own.Max.X || z < own.Min.Z || z > own.Max.Z) continue;

                if (!IsFilled(filling[i], own.Min.Y, own.Max.Y) && solid.Fills(x, z, 0, out float low, out float high)) Fill(filling, i, low, high);
                if (!solid.Carries(x, z, out float y, out float upward) || upward < flattest) continue;
                floorList.Add(new(y, floors[i]));
                floors[i] = floorList.Count - 1;
            }
    }

    /// <summary>A quick test for shapes that lie completely in an occupied range, which is true for most triangles of a mesh.</summary>
    bool IsFilled(int first, float bottom, float top)
    {
        for (int at = first; at >= 0; at = spans[at].Next)
            if (spans[at].Bottom <= bottom && spans[at].Top >= top) return true;
        return false;
    }

    /// <summary>
    /// Widens the first span that overlaps: 0 to 1 becomes 0 to 2 when 0.5 to 2 is added. Spans
    /// further down the chain are not merged with it, so some may overlap, which the tests allow
    /// for by looking at one after the other.
    /// </summary>
    void Fill(int[] of, int cell, float bottom, float top)
    {
        for (int at = of[cell]; at >= 0; at = spans[at].Next)
        {
            var span = spans[at];
            if (span.Bottom > top || span.Top < bottom) continue;
            spans[at] = new(MathF.Min(span.Bottom, bottom), MathF.Max(span.Top, top), span.Next);
            return;
        }
        spans.Add(new(bottom, top, of[cell]));
        of[cell] = spans.Count - 1;
    }

    /// <summary>True if there is enough room to stand on this floor.</summary>
    bool IsFree(int cell, float floor)
    {
        // Within the agent's radius, a solid may rise above the floor as far as an agent can
        // climb.
        for (int at = reaching[cell]; at >= 0; at = spans[at].Next)
            if (spans[at].Top > floor + NavMap.Climb && spans[at].Bottom < floor + NavMap.AgentHeight) return false;
        // Directly above the cell only 0.05 is allowed: a top 0.1 above the floor blocks it, one
        // 0.04 above does not.
        for (int at = filling[cell]; at >= 0; at = spans[at].Next)
            if (spans[at].Top > floor + buried && spans[at].Bottom < floor + NavMap.AgentHeight) return false;
        return true;
    }

    bool IsKnown(int first, float height)
    {
        // Of two floors at 2 and 2.04, only the one that comes first in the old chain is kept, or
        // one surface could yield two sheets.
        for (int at = first; at >= 0; at = floorList[at].Next)
            if (MathF.Abs(floorList[at].Height - height) <= buried) return true;
        return false;
    }

    /// <summary>Collects all floors that are connected with this one, without covering a cell twice.</summary>
    NavSheet Storey(int from)
    {
        var heights = new float[cells * cells];
        var sheet = new NavSheet(NavAreas.Walkable, heights);
        var toVisit = new Stack<int>();
        Take(from, floorList[floors[from]].Height);
        while (toVisit.TryPop(out int here))
        {
            if (here % cells > 0) Visit(here - 1, heights[here]);
            if (here % cells < cells - 1) Visit(here + 1, heights[here]);
            if (here >= cells) Visit(here - cells, heights[here]);
            if (here < cells * (cells - 1)) Visit(here + cells, heights[here]);
        }
        return sheet;

        void Visit(int next, float level)
        {
            if (IsTaken(next)) return;
            for (int at = floors[next]; at >= 0; at = floorList[at].Next)
                if (MathF.Abs(floorList[at].Height - level) <= NavMap.Climb && FitsIn(next, floorList[at].Height))
                {
                    Take(next, floorList[at].Height);
                    return;
                }
        }

        // The spread can come round to a cell beside one that it took at another level, as on a
        // spiral ramp. A floor that differs from a taken neighbour by more than a climb is left
        // for another sheet, so adjacent cells of one sheet are always within a climb of each
        // other.
        bool FitsIn(int cell, float height) =>
            Fits(cell % cells > 0, cell - 1, height) && Fits(cell % cells < cells - 1, cell + 1, height)
            && Fits(cell >= cells, cell - cells, height) && Fits(cell < cells * (cells - 1), cell + cells, height);

        bool Fits(bool isInside, int cell, float height) => !isInside || !IsTaken(cell) || MathF.Abs(heights[cell] - height) <= NavMap.Climb;

        bool IsTaken(int cell) => (sheet.Rows[cell / cells] >> cell % cells & 1) != 0;

        // Marks the cell at once, so it is pushed only once for this sheet, and removes the floor,
        // so no later sheet takes it again.
        void Take(int cell, float height)
        {
            heights[cell] = height;
            sheet.Rows[cell / cells] |= 1UL << cell % cells;
            toVisit.Push(cell);
            Remove(cell, height);
        }
    }

    void Remove(int cell, float height)
    {
        int before = -1;
        for (int at = floors[cell]; at >= 0; before = at, at = floorList[at].Next)
        {
            // The exact comparison works because the height was read from this same chain.
            if (floorList[at].Height != height) continue;
            if (before < 0) floors[cell] = floorList[at].Next;
            else floorList[before] = floorList[before] with { Next = floorList[at].Next };
            return;
        }
    }
}
