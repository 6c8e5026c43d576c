namespace Modeller.Creatures;

/// <summary>Cloth and straps that lie on a body. They follow its skin row by row, so that every edge is one clean line.</summary>
static class Cloth
{
    const int steps = 90;

    /// <summary>"cloth z half deep hem above": over the back, half as wide as said, and so far down each flank.</summary>
    public static void Add(Sculpture sculpture, Line line)
    {
        float z = line.Number(0), half = line.Number(1), deep = line.Number(2), hem = line.Number(3), above = line.Number(4);
        float corner = MathF.Min(half, deep) * .45f;
        float[] across = Lines(-half, half, hem, sculpture.Coarse ? 2 : 6, bothEnds: true), down = Lines(0, deep, hem, sculpture.Coarse ? 2 : 6, bothEnds: false);

        // Toward its lower edge the cloth is narrower: its corners are round.
        float Narrower(float row) => row < deep - corner ? 1 : (half - corner + MathF.Sqrt(MathF.Max(0, corner * corner - MathF.Pow(row - deep + corner, 2)))) / half;
        Lay(sculpture, (column, row, height) => Walk(sculpture.Anatomy, _ => z + across[column] * Narrower(down[row]), above * height, down[row]), across.Length, down.Length,
            (column, row) => column == 0 || column == across.Length - 2 || row == down.Length - 2 ? "trim" : row == down.Length - 4 && !sculpture.Coarse ? "band" : "cloth", lastRowIsEdge: true);
    }

    /// <summary>"girth z belly half above": from the back at one place round the belly at another.</summary>
    public static void AddGirth(Sculpture sculpture, Line line)
    {
        float z = line.Number(0), belly = line.Number(1), half = line.Number(2), above = line.Number(3);
        int rows = sculpture.Coarse ? 7 : 15;
        Lay(sculpture, (column, row, height) => Walk(sculpture.Anatomy, share => float.Lerp(z, belly, Curves.Step(.15f, .6f, share)) + half * (column * 2 - 1), above * height, null, row / (rows - 1f)), 2, rows,
            (_, _) => "strap", lastRowIsEdge: false);
    }

    static float[] Lines(float from, float to, float hem, int between, bool bothEnds)
    {
        float first = bothEnds ? from + hem : from, last = to - hem;
        var inner = Enumerable.Range(0, between + 1).Select(i => float.Lerp(first, last, i / (float)between));
        return bothEnds ? [from, .. inner, to] : [.. inner, to];
    }

    /// <summary>A net of columns and rows with a rim down to the skin. Height 1 is on top, 0 on the skin.</summary>
    static void Lay(Sculpture sculpture, Func<int, int, float, Vector3> place, int columns, int rows, Func<int, int, string> colour, bool lastRowIsEdge)
    {
        var anatomy = sculpture.Anatomy;
        var corners = new Vertex[columns + 2, rows + 1];
        for (int column = -1; column <= columns; column++)
            for (int row = 0; row <= rows; row++)
            {
                bool rim = column < 0 || column == columns || row == rows;
                var at = place(Math.Clamp(column, 0, columns - 1), Math.Min(row, rows - 1), rim ? -.3f : 1);
                corners[column + 1, row] = Sculpture.Corner(at, anatomy.WeightsAt(anatomy.Body, at), .06f, rim ? .7f : 1);
            }

        for (int column = 0; column <= columns; column++)
            for (int row = 0; row < (lastRowIsEdge ? rows : rows - 1); row++)
            {
                var paint = anatomy.Palette[colour(Math.Clamp(column - 1, 0, columns - 2), Math.Min(row, rows - 2))];
                sculpture.AddBoth(corners[column, row], corners[column + 1, row], corners[column + 1, row + 1], paint);
                sculpture.AddBoth(corners[column, row], corners[column + 1, row + 1], corners[column, row + 1], paint);
            }
    }

    /// <summary>Goes from the back down the left side, some metres or a share of the whole way to the belly. Where it is along the body follows from how far round it is.</summary>
    static Vector3 Walk(Anatomy anatomy, Func<float, float> zOf, float above, float? metres, float share = 1)
    {
        var before = OnSkin(anatomy, zOf(0), 0, above);
        for (int i = 1; i <= steps; i++)
        {
            float round = i / (float)steps;
            if (metres is null) return OnSkin(anatomy, zOf(share), share, above);

            var next = OnSkin(anatomy, zOf(round), round, above);
            float step = Vector3.Distance(before, next);
            if (step >= metres) return Vector3.Lerp(before, next, metres.Value / step);
            (metres, before) = (metres - step, next);
        }
        return before;
    }

    /// <summary>Out from the middle of the trunk until it is as far above the skin as wanted. Limbs that stand off are not followed.</summary>
    static Vector3 OnSkin(Anatomy anatomy, float z, float round, float above)
    {
        var body = anatomy.Saddle!.Trunk;
        float top = body.Top(0, z), bottom = top - .05f;
        while (body.Distance(new(0, bottom, z)) < 0) bottom -= .03f;
        var middle = new Vector3(0, (top + bottom) / 2, z);
        var (sin, cos) = MathF.SinCos(round * MathF.PI);
        var way = new Vector3(round is 0 or 1 ? 0 : sin, cos, 0);

        float OnPart(BodyPart part, float from, float most)
        {
            while (from < most)
            {
                float distance = part.Distance(middle + way * from);
                if (distance >= above - .002f) break;
                from += MathF.Max(.003f, (above - distance) * .7f);
            }
            return from;
        }
        float onTrunk = OnPart(body, 0, 9);
        return middle + way * OnPart(anatomy.Body, onTrunk, onTrunk + .16f / anatomy.Scale);
    }
}
