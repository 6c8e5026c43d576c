
/*
 * Draws many models into one picture, each in a square cell of a grid. Draw copies a model's
 * corners, measures them, then turns, shrinks and moves the copy into its cell together with a
 * ground plate from Plate. Only when everything is placed are the camera set, the shadows cast,
 * the triangles added and the picture saved.
 */
namespace Modeller.Land;

/// <summary>Pictures of many things side by side, to be looked at critically.</summary>
static class Sheet
{
    public static void Draw(string path, IReadOnlyList<(Model Model, int Level)> things, int columns, float yaw = 3.7f, int size = 260)
    {
        // Rounds up: 7 things in 3 columns need 3 rows.
        int rows = (things.Count + columns - 1) / columns;
        var canvas = new Canvas(columns * size, rows * size, Light.Studio);
        const float Cell = 10;
        var eye = new Vector3(columns * Cell / 2, -rows * Cell / 2, 0) + new Vector3(0, 0, -400);
        var placed = new List<Corner[]>();
        for (int i = 0; i < things.Count; i++)
        {
            // Corners come in threes, so Chunk gives whole triangles; those with no corner above
            // the ground are dropped.
            var corners = things[i].Model.Shapes(things[i].Level).SelectMany(shape => shape.Corners).Chunk(3)
                .Where(triangle => triangle.Any(corner => corner.Position.Y > 0)).SelectMany(triangle => triangle).ToArray();
            // The cell stays blank, since places are counted by i.
            if (corners.Length == 0) continue;

            Vector3 low = new(1e9f), high = new(-1e9f);
            foreach (var corner in corners) (low, high) = (Vector3.Min(low, corner.Position), Vector3.Max(high, corner.Position));
            // The larger of the height and 0.8 of the ground diagonal decides the scale; depth
            // below -0.3 does not count.
            float reach = MathF.Max(high.Y - MathF.Max(low.Y, -0.3f), new Vector2(high.X - low.X, high.Z - low.Z).Length() * 0.8f);
            // The order matters: centre the height, turn, tilt, scale, then move. Thing 4 in 3
            // columns lands at x 15, y -15.
            var turn = Matrix4x4.CreateTranslation(0, -(high.Y + MathF.Max(low.Y, -0.3f)) / 2, 0) * Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateRotationX(-0.28f)
                * Matrix4x4.CreateScale(Cell * 0.88f / reach) * Matrix4x4.CreateTranslation((i % columns + 0.5f) * Cell, -(i / columns + 0.5f) * Cell, 0);
            for (int k = 0; k < corners.Length; k++)
                corners[k] = corners[k] with
                {
                    Position = Vector3.Transform(corners[k].Position, turn),
                    Normal = Shape.Unit(Vector3.TransformNormal(corners[k].Normal, turn))
                };
            placed.Add(corners);
            placed.Add(Plate(reach, turn));
        }
        // Twice the angle of half the grid's height at distance 400, in degrees: 4 rows give about
        // 5.7.
        canvas.Look(eye, eye + Vector3.UnitZ, MathF.Atan(rows * Cell / 2 / 400) * 360 / MathF.PI);
        canvas.CastShadows(placed, new(columns * Cell / 2, -rows * Cell / 2, 0), MathF.Max(columns, rows) * Cell * 0.75f, 3072);
        foreach (var corners in placed) canvas.Add(corners);
        canvas.Save(path);
    }

    /// <summary>The ground that a thing stands on: what lies below it is not seen in the game either.</summary>
    static Corner[] Plate(float reach, Matrix4x4 turn)
    {
        // Within shares the corner list, so plate already holds the turned corners.
        var plate = new Shape();
        plate.Within(turn).Turned(Vector3.Zero, [new(reach * 0.6f, -reach * 0.02f), new(reach * 0.58f, 0), new(0.001f, 0.001f)], 40,
            Paint.Of("#A9B4A0", "#B9C4AE"), false);
        return [.. plate.Corners];
    }
}
