/*
 * Builds one creature's Anatomy from its description, line by line in written order. A line may
 * change the reader's state, add joints to the skeleton, add flesh to the current part or store a
 * feature. Order matters: flesh and features go to the part chosen last, a joint must exist before
 * a line refers to it, and growth acts only on chains and toes read after it. Lightening colours
 * and moving a person's joints wait until the last line is read.
 */
namespace Modeller.Creatures;

/// <summary>Turns the lines about a creature into joints, flesh and features. Only the left half is written.</summary>
sealed class AnatomyReader
{
    readonly Anatomy anatomy;
    string mesh = "Body";

    Skeleton Skeleton => anatomy.Skeleton;
    /// <summary>
    /// Null until the first part line, which therefore has to come before any flesh or feature.
    /// </summary>
    BodyPart Part { get; set; } = null!;

    public static Anatomy Read(Descriptions descriptions, string name, Age age)
    {
        var head = descriptions.Head(name);
        var anatomy = new Anatomy(name, head.Text("of", name), head.Text("kind", "two"), head.Number("scale", 1));
        var reader = new AnatomyReader(anatomy);
        foreach (var line in descriptions.Lines(name, age)) reader.Read(line);
        anatomy.Palette.Lighten(["side", "back", "mark"], anatomy.Growth.Light);
        if (anatomy.IsHuman) reader.MoveJoints();
        return anatomy;
    }

    AnatomyReader(Anatomy anatomy) => this.anatomy = anatomy;

    // The written places are needed until everything is read.
    void MoveJoints() => Skeleton.Move((joint, place) =>
        anatomy.Grown(joint, place) * (Skeleton.Kind(joint) == "lid" ? new Vector3(anatomy.Growth.Apart, 1, 1) : Vector3.One));

    void Read(Line line)
    {
        switch (line.Word)
        {
            case "colors": anatomy.Palette.Read(line); break;
            case "materials": anatomy.Palette.MakeMaterials(line.Arguments); break;
            case "pattern":
                anatomy.Pattern = new(line.Arguments[0], line.Number("belly", .42f), line.Number("freq", 1), line.Number("amount", .5f), line.Number("face", .12f),
                    line.Number("scales", .8f));
                break;
            // Numbers the line leaves out keep their last value. Toes and the chains of animals
            // multiply their radii while being read, so this has to stand above them.
            case "grow": anatomy.Growth = anatomy.Growth.With(line); break;
            case "saddle": anatomy.Saddle = new(anatomy, Skeleton[line.Arguments[0]], line.Number(1), line.Number("pitch", 0)); break;
            case "mesh": mesh = string.Join(' ', line.Arguments); break;
            case "part": AddPart(line); break;
            case "on": Part = anatomy.Parts.First(part => part.Name == line.Arguments[0]); break;
            case "joint": Skeleton.Add(line.Arguments[0], Skeleton[line.Arguments[1]], line.Points[0].Place, 0); break;
            case "chain": AddChain(line); break;
            case "cone": AddCones(line); break;
            case "ball": AddEach(line, p => new Ball(p.Place, new(p[3], p[4], p[5]), p.Get(6, 0))); break;
            // The same shape as a ball; Add sees the word cut and marks the flesh as taken away.
            // It bites only into flesh listed before it, because Distance melts in list order.
            case "cut": AddEach(line, p => new Ball(p.Place, new(p[3], p[4], p[5]), p.Get(6, 0))); break;
            case "box": AddEach(line, p => new Box(p.Place, new(p[3], p[4], p[5]), line.Number("round", .08f), p.Get(6, 0))); break;
            case "toes": AddToes(line); break;
            case "wing": AddTrailingEdge(line); AddFeature(line); break;
            // Drops only features read so far, by word or id, so a species can shed what it took
            // over from the one it is like. Flesh stays.
            case "without": anatomy.Features.RemoveAll(feature => line.Arguments.Contains(feature.Line.Word) || line.Arguments.Contains(feature.Line.Text("id", "-"))); break;
            case "eye": AddLid(line); AddFeature(line); break;
            default: AddFeature(line); break;
        }
    }

    void AddFeature(Line line) => anatomy.Features.Add(new(line, Part));

    void AddPart(Line line)
    {
        var under = line.Has("on") ? anatomy.Parts.First(part => part.Name == line.Text("on", "")) : null;
        Part = new(line.Arguments[0], mesh, (int)line.Number(1), line.Number("cell", .07f), under, line.Number("shell", 0),
            Enum.Parse<Side>(line.Text("only", "Both"), true));
        anatomy.Parts.Add(Part);
    }

    void Add(Shape shape, int joint, Line line, bool limb = false, bool linked = false, float seam = .25f)
    {
        Part.Flesh.Add(new(anatomy.Fit(joint, shape), joint, line.Text("c", "hide"), line.Number("k", seam), limb || line.Has("limb"), line.Word == "cut", linked));
    }

    void AddEach(Line line, Func<Line.Point, Shape> shape)
    {
        foreach (var point in line.Points) Add(shape(point), Skeleton[line.Arguments[0]], line, seam: .15f);
    }

    void AddCones(Line line)
    {
        for (int i = 0; i + 1 < line.Points.Count; i++)
        {
            var (a, b) = (line.Points[i], line.Points[i + 1]);
            Add(new Cone(a.Place, b.Place, a[3], b[3], line.Number("w", 1)), Skeleton[line.Arguments[0]], line, seam: .12f);
        }
    }

    // "chain NAME + PARENT : joint x y z radius width | ..."   + also puts skin between the parent and the first joint, < does not
    void AddChain(Line line)
    {
        // One point with x above 0 makes the whole chain a limb, which in animals then grows by
        // Limbs, whatever its joints are called.
        bool skinFromParent = line.Arguments is [_, "+", ..], limb = line.Points.Any(p => p[0] > 0) || line.Has("limb");
        int parent = line.Arguments.Length > 1 ? Skeleton[line.Arguments[2]] : -1;
        var beads = new List<Bead>();
        if (skinFromParent) beads.Add(new(Skeleton[parent].Place, Skeleton[parent].Radius, line.Points[0].Get(4, 1), parent));

        int previous = parent;
        foreach (var point in line.Points)
        {
            previous = Skeleton.Add(point.Name, previous, point.Place, point[3]);
            beads.Add(new(point.Place, anatomy.IsHuman ? point[3] : anatomy.Growth.Radius(point.Name, point[3], limb), point.Get(4, 1), previous));
        }

        // Flowing sets x to 0, so only a chain wholly in the middle plane may use it. Three points
        // with skin from the parent make four beads, thus three bones of three pieces: nine cones,
        // all but the first linked.
        bool flowing = line.Points.Count > 2 && line.Points.All(p => p[0] == 0);
        foreach (var (cone, joint, linked) in flowing ? Bead.Flowing(beads) : Bead.Straight(beads)) Add(cone, joint, line, limb, linked);
    }

    // "toes JOINT count length radius spread claw"
    void AddToes(Line line)
    {
        int joint = Skeleton[line.Arguments[0]], count = (int)line.Number(1);
        float length = line.Number(2), radius = line.Number(3) * anatomy.Growth.Limbs, spread = line.Number(4) * MathF.PI / 180, claw = line.Number(5) * anatomy.Growth.Claws;
        var from = Skeleton[joint].Place;
        for (int i = 0; i < count; i++)
        {
            // Runs from -1 to 1 across the foot: three toes with spread 20 point to -20, 0 and 20
            // degrees. A single toe goes straight ahead, which also avoids dividing by zero.
            float side = count == 1 ? 0 : 2f * i / (count - 1) - 1;
            var direction = new Vector3(MathF.Sin(spread * side), 0, MathF.Cos(spread * side));
            var tip = from + direction * length * (1 - .22f * MathF.Abs(side));
            tip.Y = radius * .8f;
            // Without its options the line gives the toe the colour hide; a c written there goes
            // to the claw below.
            Add(new Cone(from, tip, radius * 1.15f, radius * .85f), joint, line with { Options = new Dictionary<string, string>() }, limb: true, seam: radius * .5f);
            if (claw <= 0) continue;

            Vector3 root = tip + direction * radius * .5f, end = tip + direction * (claw + radius * 1.05f);
            AddFeature(new("horn", [line.Arguments[0]], new Dictionary<string, string> { ["c"] = line.Text("c", "claw"), ["n"] = "4", ["fine"] = "1" },
                [new("", [root.X, root.Y, root.Z, radius * .66f]), new("", [end.X, radius * .1f, end.Z, 0])]));
        }
    }

    void AddLid(Line line)
    {
        var eye = line.Points[0];
        // An eye's first two numbers serve as y and z here, the third as radius. The first eye
        // makes the lid joint, later ones share it.
        if (!Skeleton.Has("lid")) Skeleton.Add("lid", Skeleton[line.Arguments[0]], new(.1f, eye[0], eye[1]), eye[2]);
    }

    // The wing's trailing edge has joints of its own, so that the skin can gather when the wing folds.
    void AddTrailingEdge(Line line)
    {
        // Point 0 gets no joint; point i hangs on the joint named by argument i, so four points
        // need four arguments and give web1 to web3.
        for (int i = 1; i < line.Points.Count; i++) Skeleton.Add("web" + i, Skeleton[line.Arguments[i]], line.Points[i].Place, .02f);
    }
}
