namespace Modeller.Creatures;

/// <summary>People's eyes, brows and mouths: patches of colour that follow the skin, one over the other.</summary>
static class Face
{
    /// <summary>How deep in the head wait an open eye's lid, an open mouth and the mouths of other moods.</summary>
    public const float LidDepth = .03f;

    // The flat triangles of the skin stray a little from the shape that patches follow.
    const float clearance = .004f, layerThickness = .0014f;

    /// <summary>
    /// "patch JOINT c=colour layer= bend=how far its ends rise tilt=how far its outer end rises pointed=1 fine=1 : x y half-width half-height".
    /// One of the joint "lid" is only seen while the eyes are shut, one of "lips" while its owner speaks, and "ownmouth" gives way to
    /// "gladmouth" or "sadmouth" while he feels like that. With eye=1 its place is counted from the eye, and it grows with that.
    /// </summary>
    public static void AddPatch(Sculpture sculpture, Line line)
    {
        if (sculpture.Coarse && line.Has("fine")) return;

        var anatomy = sculpture.Anatomy;
        var point = line.Points[0];
        int joint = anatomy.Skeleton[line.Arguments[0]];
        var weights = Weights.Of(joint);
        var growth = anatomy.Growth;
        var written = new Vector3(point[0], point[1], 0);
        var (middle, size) = (anatomy.Grown(joint, written), growth.Head * new Vector2(growth.Face, growth.Long));
        if (line.Has("eye"))
        {
            size = new(growth.Head * growth.Eyes);
            middle = anatomy.Skeleton[anatomy.Skeleton["lid"]].Place + written * size.X;
        }
        var paint = anatomy.Palette[line.Text("c", "skin")];
        float above = clearance + line.Number("layer", 0) * layerThickness - (line.Arguments[0] is "lid" or "lips" or "gladmouth" or "sadmouth" ? LidDepth : 0);
        int columns = sculpture.Coarse ? 4 : 10;

        Vertex At(int column, int edge)
        {
            var (round, along) = MathF.SinCos(MathF.PI * (columns - column) / columns);
            float bow = line.Number("bend", 0) * along * along + line.Number("tilt", 0) * along;
            float x = middle.X + size.X * point[2] * along;
            float y = middle.Y + size.Y * (bow + edge * point[3] * (line.Has("pointed") ? round * round : round));
            var place = new Vector3(x, y, anatomy.Body.Front(x, y));
            return new(place + Vector3.UnitZ * above, anatomy.Body.Outward(place), default, 0, 1, weights);
        }

        // Of a patch in the middle, the mirror makes the other half.
        for (int column = point[0] == 0 ? columns / 2 : 0; column < columns; column++)
            for (int edge = -1; edge < 1; edge++)
            {
                if (column < columns - 1) sculpture.AddBoth(At(column, edge), At(column + 1, edge), At(column + 1, edge + 1), paint);
                if (column > 0) sculpture.AddBoth(At(column, edge), At(column + 1, edge + 1), At(column, edge + 1), paint);
            }
    }
}
