namespace Modeller.Creatures;

/// <summary>Raised lines on a skin: folds at neck and armpits, gums, scars. They lie on it wherever it is, and narrow towards their ends.</summary>
static class Folds
{
    const int piecesPerPoint = 2;

    // The flat triangles of the skin stray from the shape that the lines follow. A share of the trunk's radius.
    const float clearance = .022f;

    /// <summary>"fold JOINT width h=height c=colour, else that of the skin : x y z | x y z | ..."</summary>
    public static void Add(Sculpture sculpture, Feature feature)
    {
        if (sculpture.Coarse) return;

        var anatomy = sculpture.Anatomy;
        var line = feature.Line;
        var skin = feature.On;
        int joint = anatomy.Skeleton[line.Arguments[0]];
        float width = line.Number(1) * (anatomy.OnHead(joint) ? anatomy.Growth.Head : 1), height = line.Number("h", .45f) * width;
        Vector3[] places = [.. line.Points.Select(point => anatomy.Grown(joint, point.Place))];
        int pieces = (places.Length - 1) * piecesPerPoint;
        Vector3[] way = [.. Enumerable.Range(0, pieces + 1).Select(i => OnSkin(skin, Along(places, i / (float)piecesPerPoint)))];
        float above = MathF.Min(clearance * anatomy.Skeleton.Root.Radius, width * .4f);
        var markings = new Markings(anatomy, skin);
        var painter = new SkinPainter(anatomy, skin, markings);

        // The line itself, or one of its edges, which lie in the skin.
        Vertex Corner(int i, int edge)
        {
            var outward = skin.Outward(way[i]);
            var across = Vector3.Cross(outward, way[Math.Min(i + 1, pieces)] - way[Math.Max(i - 1, 0)]).Normalised();
            float size = i == 0 || i == pieces ? .05f : MathF.Sqrt(MathF.Sin(MathF.PI * i / pieces));
            var place = edge == 0 ? way[i] + outward * (height * size + above) : way[i] + across * edge * width * size - outward * width * .2f;
            return new(place, default, default, .1f, edge == 0 ? 1 : .8f, anatomy.WeightsAt(skin, way[i]));
        }

        for (int i = 0; i < pieces; i++)
        {
            var middle = (way[i] + way[i + 1]) / 2;
            var region = markings.At(middle);
            var paint = line.Has("c") ? anatomy.Palette[line.Text("c", "")] : painter.Colour(middle, skin.Outward(middle), middle, region.Belly > 0, region.Mark > 0);
            foreach (int edge in (ReadOnlySpan<int>)[-1, 1])
            {
                Vertex a = Corner(i, 0), b = Corner(i + 1, 0), c = Corner(i + 1, edge), d = Corner(i, edge);
                if (edge < 0) (b, d) = (d, b);
                var shaded = paint * (Vector3.Cross(b.Position - a.Position, c.Position - a.Position).Y > 0 ? 1.04f : .74f);
                sculpture.AddBoth(a, b, c, shaded);
                sculpture.AddBoth(a, c, d, shaded);
            }
        }
    }

    static Vector3 Along(Vector3[] places, float at)
    {
        int k = Math.Min((int)at, places.Length - 2);
        return Vector3.Lerp(places[k], places[k + 1], at - k);
    }

    static Vector3 OnSkin(BodyPart skin, Vector3 place)
    {
        for (int i = 0; i < 6; i++) place -= skin.Outward(place) * skin.Distance(place);
        return place;
    }
}
