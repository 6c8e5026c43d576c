namespace Modeller.Creatures;

/// <summary>The skin between the joints of an arm and the trailing edge.</summary>
static class Wing
{
    const int Rows = 3;

    // Dark along the arm, pale where the light falls through.
    static readonly float[] pale = [0, .3f, .95f];

    /// <summary>"wing JOINT JOINT ... sag= : the trailing point of each joint"</summary>
    public static void Add(Sculpture sculpture, Line line)
    {
        var (anatomy, skeleton) = (sculpture.Anatomy, sculpture.Anatomy.Skeleton);
        int[] joints = [.. line.Arguments.Select(name => skeleton[name])];

        Vertex Corner(int column, float across, bool below)
        {
            var place = Vector3.Lerp(skeleton[joints[column]].Place, line.Points[column].Place, across);
            place.Y += MathF.Sin(across * MathF.PI) * line.Number("sag", .12f) - (below ? .02f : 0);
            var weights = column == 0 ? Weights.Of(skeleton[joints[0]].Parent) : Weights.Between(joints[column], skeleton["web" + column], across);
            return Sculpture.Corner(place, weights, .05f, below ? .85f : 1);
        }

        for (int i = 0; i + 1 < joints.Length; i++)
            for (int row = 0; row < Rows; row++)
                foreach (bool below in (ReadOnlySpan<bool>)[false, true])
                {
                    var paint = anatomy.Palette["wing"].Toward(anatomy.Palette["wingedge"].Colour, pale[row]) * (i % 2 == 1 ? .9f : 1) * (below ? .92f : 1);
                    float near = row / (float)Rows, far = (row + 1f) / Rows;
                    Vertex a = Corner(i, near, below), b = Corner(i + 1, near, below), c = Corner(i + 1, far, below), d = Corner(i, far, below);
                    if (below) (b, d) = (d, b);
                    sculpture.AddBoth(a, b, c, paint);
                    sculpture.AddBoth(a, c, d, paint * .98f);
                }
        if (!sculpture.Coarse) AddRays();

        // The long fibres that keep the skin taut.
        void AddRays()
        {
            const float wide = .09f, above = .012f;
            for (int i = 1; i + 1 < joints.Length; i++)
                for (int row = 0; row < Rows; row++)
                {
                    Vertex Edge(float across, float aside)
                    {
                        var (on, beside) = (Corner(i, across, false), Corner(i + 1, across, false));
                        return on with { Position = Vector3.Lerp(on.Position, beside.Position, aside) + new Vector3(0, above, 0) };
                    }

                    float near = row / (float)Rows, far = (row + 1f) / Rows, from = wide * (1 - near * .7f), to = wide * (1 - far * .7f);
                    var paint = anatomy.Palette["wing"] * .72f;
                    sculpture.AddBoth(Edge(near, 0), Edge(near, from), Edge(far, to), paint);
                    sculpture.AddBoth(Edge(near, 0), Edge(far, to), Edge(far, 0), paint);
                }
        }
    }
}
