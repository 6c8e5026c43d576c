using System.Globalization;

namespace Modeller.Creatures;

/// <summary>
/// A saddle that fits any back: cloth and girth follow the body, the seat is level. On a broad back it stands on a frame, so
/// that its rider's legs hang down on both sides. It is always as large as he needs, whatever the animal's size. Measures are metres.
/// </summary>
/// <param name="pitch">How many degrees the seat leans forward against the resting body: some stand upright and fly level.</param>
sealed class Saddle(Anatomy anatomy, int joint, float z, float pitch)
{
    const float hipAboveSeat = .36f, legReach = .84f, halfCloth = .7f, clothAbove = .08f, halfGirth = .055f;

    readonly float unit = 1 / anatomy.Scale;

    public int Joint => joint;
    Vector3 Back => new(0, anatomy.Body.Top(0, z), z);

    /// <summary>The body without its limbs: what is tied round it goes behind a leg, not down it.</summary>
    public BodyPart Trunk
    {
        get
        {
            if (field is null)
            {
                field = new("trunk", anatomy.Body.Mesh, 0, anatomy.Body.Cell);
                field.Flesh.AddRange(anatomy.Body.Flesh.Where(flesh => !flesh.Limb));
            }
            return field;
        }
    }

    /// <summary>How far the cloth hangs down each flank.</summary>
    float Deep => MathF.Min(1.15f, .2f + 1.1f * anatomy.Skeleton[joint].Radius * anatomy.Scale) * unit;

    /// <summary>Where cloth or girth lie, armour is flat: it has this much room below them.</summary>
    public bool Covers(Vector3 place) =>
        MathF.Abs(place.Z - z) < (halfCloth + .12f) * unit && place.Y > Back.Y - Deep * .8f || MathF.Abs(place.Z - GirthPlace) < (halfGirth + .1f) * unit;
    public float Room => .04f * unit;

    /// <summary>How much of its height a comb may have there: it lies flat below the cloth, and hides neither rider nor saddle from behind.</summary>
    public float CombAt(float along) => Math.Clamp((MathF.Abs(along - z) - halfCloth * unit) / (1.1f * unit), .14f, 1);

    /// <summary>Where the rider's hip is, and what hands and feet hold on to. Only the left ones.</summary>
    public Vector3 Hip => At(hipAboveSeat, 0);
    public Vector3 Hand => Hip + Pitched(.09f, .15f, .47f);
    public Vector3 Foot => Hip + Pitched(Fit.Foot);

    /// <summary>A place seen from where the seat begins.</summary>
    Vector3 At(float up, float forward) => Back + new Vector3(0, Fit.Lift, 0) * unit + Pitched(0, up, forward);

    Vector3 Pitched(float aside, float up, float forward) => Pitched(new(aside, up, forward));
    Vector3 Pitched(Vector3 way) => Vector3.Transform(way, Rotation.Pitch(pitch)) * unit;

    /// <summary>The lowest seat from which the legs hang down astride, and where the foot is then, seen from the hip.</summary>
    (float Lift, Vector3 Foot) Fit => fit ??= FindFit();
    (float, Vector3)? fit;

    (float, Vector3) FindFit()
    {
        const int narrowest = 18, broadest = 36;
        const float highest = .6f;
        var foot = Vector3.Zero;
        for (float lift = 0; lift < highest; lift += .02f)
            for (int spread = narrowest; spread <= broadest; spread += 3)
            {
                float bent = (spread - narrowest) / (float)(broadest - narrowest), reach = legReach * (1 - bent * .16f);
                var (sin, cos) = MathF.SinCos(spread / Rotation.Degrees);
                foot = new(reach * sin, -reach * cos, .2f);
                var hip = Back + new Vector3(0, lift, 0) * unit + Pitched(0, hipAboveSeat, 0);
                var knee = new Vector3(reach * sin * .7f, -reach * .4f, .3f);
                if (anatomy.Body.Distance(hip + Pitched(foot)) > .15f * unit && anatomy.Body.Distance(hip + Pitched(knee)) > .13f * unit) return (lift, foot);
            }
        return (highest, foot);
    }

    public void Build()
    {
        var colours = new Dictionary<string, string> { ["cloth"] = "#b23a3a", ["trim"] = "#e9b949", ["band"] = "#f2dcae", ["leather"] = "#6b4128", ["strap"] = "#42281b", ["blanket"] = "#4d7ea8" };
        anatomy.Palette.Read(new("colors", [], colours.Where(colour => !anatomy.Palette.Has(colour.Key)).ToDictionary(), []));

        var seat = new BodyPart("seat", "Saddle", 480, .035f * unit);
        anatomy.Parts.Add(seat);
        void Add(Shape shape, string colour, float seam) => seat.Flesh.Add(new(shape, joint, colour, seam * unit));
        Add(new Box(At(.1f, -.02f), new Vector3(.22f, .1f, .46f) * unit, .09f * unit, pitch), "leather", .02f);
        Add(new Box(At(.22f, -.42f), new Vector3(.23f, .12f, .055f) * unit, .05f * unit, pitch - 18), "leather", .05f);
        Add(new Cone(At(.12f, .42f), At(.4f, .52f), .1f * unit, .055f * unit), "leather", .08f);
        Add(new Ball(At(.45f, .53f), new Vector3(.13f, .05f, .06f) * unit), "trim", .03f);
        AddFrame();
        AddStirrup(seat);
        AddBlanket(Add);
        Tie("cloth", seat, z, halfCloth * unit, Deep, .075f * unit, clothAbove * unit);
        if (anatomy.Kind == "wing") return; // the folded arms would cut a girth

        float straightHem = halfCloth * .6f * unit;
        Tie("girth", seat, Math.Clamp(GirthPlace, z - straightHem, z + straightHem), GirthPlace, halfGirth * unit, .05f * unit);
    }

    /// <summary>Fills what is free between the seat and a back that is broad or falls away.</summary>
    void AddFrame()
    {
        const float halfLength = .42f, halfWidth = .19f, rim = .035f;

        float high = new[] { -halfLength, 0, halfLength }.Select(forward => At(0, forward)).Max(foot => foot.Y - anatomy.Body.Top(0, foot.Z)) / unit;
        if (high < .06f) return;

        var frame = new BodyPart("frame", "Saddle", 110, .025f * unit);
        anatomy.Parts.Add(frame);
        void Add(float middle, float halfHeight, float wider, string colour) => frame.Flesh.Add(new(
            new Box(At(middle, 0), new Vector3(halfWidth + wider, halfHeight, halfLength + wider) * unit, .02f * unit, pitch), joint, colour, .002f * unit));
        Add(-high / 2, high / 2 + .04f, 0, "strap");
        Add(0, rim, rim, "trim");
    }

    /// <summary>Rolled up and buckled on behind the seat, where its rider's friends mostly see it.</summary>
    void AddBlanket(Action<Shape, string, float> add)
    {
        const float behind = -.57f, thick = .105f, half = .35f;

        float back = anatomy.Body.Top(0, z + behind * unit);
        Vector3 At(float aside) => new(aside * unit, back + (clothAbove + thick * .8f) * unit, z + behind * unit);
        add(new Box(At(0), new Vector3(half, thick, thick) * unit, .075f * unit), "blanket", .01f);
        foreach (float side in (ReadOnlySpan<float>)[-1, 1])
            add(new Box(At(.2f * side), new Vector3(.035f, thick + .014f, thick + .014f) * unit, .03f * unit), "strap", .005f);
    }

    void Tie(string what, BodyPart seat, params IEnumerable<float> numbers) =>
        anatomy.Features.Add(new(new(what, [.. numbers.Select(number => number.ToString(CultureInfo.InvariantCulture))], new Dictionary<string, string>(), []), seat));

    /// <summary>Where neither leg nor spike is in the way, from the hem of the cloth to the belly.</summary>
    float GirthPlace => girthPlace ??= Enumerable.Range(-12, 23).Select(step => z + step * .1f * unit).Where(along => along > anatomy.Skeleton.Root.Place.Z).MinBy(Crowding);
    float? girthPlace;

    float Crowding(float along)
    {
        var trunk = anatomy.Skeleton[joint];
        float limbs = 0, far = along > z ? .25f : .12f; // it rather goes behind a foreleg than round the breast
        for (float down = 0; down < .8f; down += .2f)
            foreach (float swing in (ReadOnlySpan<float>)[-.2f, 0, .2f])
            {
                float y = trunk.Place.Y - trunk.Radius * down, near = along + swing * unit;
                limbs = MathF.Max(limbs, anatomy.Body.Flank(y, near) - Trunk.Flank(y, near));
            }
        return (limbs + far * MathF.Abs(along - z)) * anatomy.Scale + (HasSpikeAt(along) ? 1 : 0);
    }

    bool HasSpikeAt(float along) => anatomy.Features.Any(feature =>
        feature.Line is { Word: "horn", Points: [var root, ..] } && Trunk.Distance(root.Place) < 0 && MathF.Abs(root.Place.Z - along) < root[3] + halfGirth * unit);

    /// <summary>An iron below the ball of the foot, which hangs from the saddle. The foot is held at its ankle.</summary>
    void AddStirrup(BodyPart seat)
    {
        var ball = Foot + new Vector3(0, .1f, .05f) * unit;
        void Tube(Vector3 a, Vector3 b, float radius, string colour) => anatomy.Features.Add(new(
            new("horn", [anatomy.Skeleton[joint].Name], new Dictionary<string, string> { ["c"] = colour, ["n"] = "4", ["fine"] = "1" },
                [new("", [a.X, a.Y, a.Z, radius * unit]), new("", [b.X, b.Y, b.Z, radius * unit])]), seat));
        Vector3 At(float aside, float up) => ball + new Vector3(aside, up, 0) * unit;

        Tube(this.At(.1f, .12f) + new Vector3(.24f * unit, 0, 0), At(0, .16f), .022f, "strap");
        Tube(At(-.12f, -.1f), At(.12f, -.1f), .026f, "trim");
        foreach (float side in (ReadOnlySpan<float>)[-1, 1])
        {
            Tube(At(.115f * side, -.1f), At(.11f * side, .05f), .017f, "trim");
            Tube(At(.11f * side, .04f), At(0, .17f), .017f, "trim");
        }
    }
}
