namespace Modeller.Creatures;

/// <summary>The skin between the joints of an arm and the trailing edge. The air swells it between its fibres, or it would be a board from behind.</summary>
static class Wing
{
    const int rows = 3;
    const float swell = .1f, scallop = .13f; // shares of the way between two fibres, and of the way from the arm to the edge

    // Dark along the arm, pale where the light falls through.
    static readonly float[] pale = [0, .3f, .95f];

    /// <summary>"wing JOINT JOINT ... sag= : the trailing point of each joint"</summary>
    public static void Add(Sculpture sculpture, Line line)
    {
        var anatomy = sculpture.Anatomy;
        var skeleton = sculpture.Anatomy.Skeleton;
        int[] joints = [.. line.Arguments.Select(name => skeleton[name])];

        Vertex Corner(int column, float across, bool below)
        {
            var place = Vector3.Lerp(skeleton[joints[column]].Place, line.Points[column].Place, across);
            place.Y += MathF.Sin(across * MathF.PI) * line.Number("sag", .12f) - (below ? .02f : 0);
            var weights = column == 0 ? Weights.Of(skeleton[joints[0]].Parent) : Weights.Between(joints[column], skeleton["web" + column], across);
            return Sculpture.Corner(place, weights, .05f, below ? .85f : 1);
        }

        // Half way to the next fibre.
        Vertex Between(int column, float across, bool below)
        {
            Vertex on = Corner(column, across, below), next = Corner(column + 1, across, below);
            var (arm, nextArm) = (skeleton[joints[column]].Place, skeleton[joints[column + 1]].Place);
            var place = Vector3.Lerp((on.Position + next.Position) / 2, (arm + nextArm) / 2, scallop * across * across);
            place.Y += swell * across * Vector3.Distance(on.Position, next.Position);
            return on with { Position = place, Weights = Weights.Halfway(on.Weights, next.Weights) };
        }

        for (int i = 0; i + 1 < joints.Length; i++)
            for (int row = 0; row < rows; row++)
                foreach (bool below in (ReadOnlySpan<bool>)[false, true])
                {
                    var paint = anatomy.Palette["wing"].Toward(anatomy.Palette["wingedge"].Colour, pale[row]) * (below ? .92f : 1);
                    float near = row / (float)rows, far = (row + 1f) / rows;
                    Vertex a = Corner(i, near, below), b = Corner(i + 1, near, below), c = Corner(i + 1, far, below), d = Corner(i, far, below);
                    if (sculpture.Coarse) Panel(a, b, c, d, paint * (i % 2 == 1 ? .9f : 1), below);
                    else
                    {
                        Vertex middle = Between(i, near, below), edge = Between(i, far, below);
                        Panel(a, middle, edge, d, paint, below);
                        Panel(middle, b, c, edge, paint * .86f, below);
                    }
                }
        if (!sculpture.Coarse) AddRays();

        void Panel(Vertex a, Vertex b, Vertex c, Vertex d, Paint paint, bool below)
        {
            if (below) (b, d) = (d, b);
            sculpture.AddBoth(a, b, c, paint);
            sculpture.AddBoth(a, c, d, paint * .98f);
        }

        // The long fibres that keep the skin taut.
        void AddRays()
        {
            const float wide = .18f, above = .012f;
            for (int i = 1; i + 1 < joints.Length; i++)
                for (int row = 0; row < rows; row++)
                {
                    Vertex Edge(float across, float aside)
                    {
                        var (on, beside) = (Corner(i, across, false), Between(i, across, false));
                        return on with { Position = Vector3.Lerp(on.Position, beside.Position, aside) + new Vector3(0, above, 0) };
                    }

                    float near = row / (float)rows, far = (row + 1f) / rows, from = wide * (1 - near * .7f), to = wide * (1 - far * .7f);
                    var paint = anatomy.Palette["wing"] * .72f;
                    sculpture.AddBoth(Edge(near, 0), Edge(near, from), Edge(far, to), paint);
                    sculpture.AddBoth(Edge(near, 0), Edge(far, to), Edge(far, 0), paint);
                }
        }
    }
}
