/*
 * Supplies the collision shape of a terrain: ground triangles and tree trunks, gathered for a box
 * instead of being kept as a mesh. AddPieces moves the request into the terrain's own space, then
 * AddCells and the trunks append to the caller's list, with ground corners relative to seenFrom.
 * Meets uses the same path for short stretches of a ray. Settle has to run first, because Bounds
 * and AddPieces read the trunks it sets.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Triangles for collisions are created only near something that asks for them.</summary>
public sealed partial class Terrain
{
    const float rayStep = 32;

    readonly List<Piece> met = [];
    Trunks trunks = null!;

    public override Bounds Bounds => new(Object.Position, Object.Position + data.Size with { Y = MathF.Max(data.Size.Y, trunks.Top) });

    internal override bool IsConvex => false;

    private protected override (Vector4, Vector3) Measure => (new(RuntimeHelpers.GetHashCode(data), data.Version, 0, 0), default);

    internal override void Settle()
    {
        base.Settle();
        // The version is part of the key, so settling after NoteChange asks for trunks that match
        // the changed data.
        trunks = Trunks.Of[(data, data.Version)];
    }

    internal override void AddPieces(List<Piece> to, in Bounds near, Vector3 seenFrom)
    {
        var corner = Object.Position;
        var box = new Bounds(near.Min - corner, near.Max - corner);
        AddCells(to, box, seenFrom - corner);
        trunks.AddPieces(to, box, seenFrom - corner);
    }

    /// <summary>Natural ground is not an obstacle itself.</summary>
    internal override void AddSolids(List<NavSolid> to) { }

    void AddCells(List<Piece> to, in Bounds near, Vector3 seenFrom)
    {
        var scale = data.Scale;
        if (near.Max.X < 0 || near.Max.Z < 0 || near.Min.X > data.Size.X || near.Min.Z > data.Size.Z) return;

        // The last cell is Columns - 2 because each cell also reads column + 1. With a scale of 2,
        // x from 3 to 7 gives columns 1 to 3.
        int left = Math.Max(0, (int)(near.Min.X / scale.X)), right = Math.Min(data.Columns - 2, (int)(near.Max.X / scale.X));
        int first = Math.Max(0, (int)(near.Min.Z / scale.Z)), last = Math.Min(data.Rows - 2, (int)(near.Max.Z / scale.Z));
        for (int row = first; row <= last; row++)
            for (int column = left; column <= right; column++)
            {
                Vector3 a = Corner(row, column), b = Corner(row, column + 1), c = Corner(row + 1, column), d = Corner(row + 1, column + 1);
                // Corners are relative to seenFrom, so its height is added back before comparing
                // with the box.
                if (MathF.Min(MathF.Min(a.Y, b.Y), MathF.Min(c.Y, d.Y)) + seenFrom.Y > near.Max.Y) continue;
                if (MathF.Max(MathF.Max(a.Y, b.Y), MathF.Max(c.Y, d.Y)) + seenFrom.Y < near.Min.Y) continue;

                // Uses the same diagonal as TerrainData.HeightAt, so that collisions and height
                // queries agree.
                bool forward = data.SplitsForward(row, column);
                to.Add(forward ? Piece.Triangle(a, c, d) : Piece.Triangle(a, c, b));
                to.Add(forward ? Piece.Triangle(a, d, b) : Piece.Triangle(b, c, d));
            }

        Vector3 Corner(int row, int column) => new Vector3(column * scale.X, data.Heights[row, column] * scale.Y, row * scale.Z) - seenFrom;
    }

    internal override bool SurelyTouches(in Piece other, Vector3 seenFrom)
    {
        var middle = other.Middle;
        return GroundAt(middle + seenFrom, out float y) && other.DistanceTo(middle with { Y = y - seenFrom.Y }) == 0;
    }

    /// <summary>Tests the ray step by step, so that a near hit is found quickly.</summary>
    internal override bool Meets(Vector3 from, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        (distance, normal) = (0, default);
        if (!Bounds.Meets(from, direction, length, out float enter, out float leave)) return false;

        for (float begin = enter; begin <= leave; begin += rayStep)
        {
            // A vertical ray covers no more ground when it gets longer, so its first step reaches
            // the end.
            float end = MathF.Min(leave, begin + (direction is { X: 0, Z: 0 } ? float.PositiveInfinity : rayStep));
            var (one, other) = (from + direction * begin, from + direction * end);
            met.Clear();
            AddPieces(met, new(Vector3.Min(one, other), Vector3.Max(one, other)), from);
            // Pieces can extend beyond this step. In the step from 32 to 64, a hit at 70 is left
            // to the next one, which may find something nearer.
            distance = end;
            bool meets = false;
            foreach (var piece in met)
            {
                if (!piece.Meets(Vector3.Zero, direction, out float here, out var up) || here > distance) continue;
                distance = here;
                normal = up;
                meets = true;
            }
            if (meets) return true;
        }
        return false;
    }
}
