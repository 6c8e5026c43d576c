namespace Modeller.Creatures;

/// <summary>
/// A saddle that fits any back: cloth and girth follow the body, the seat lies on top. It is always as large as its rider
/// needs, whatever the animal's size. Measures are metres.
/// </summary>
sealed class Saddle(Anatomy anatomy, int joint, float z)
{
    const float HipAboveBack = .36f, LegReach = .84f;

    readonly float unit = 1 / anatomy.Scale;

    public int Joint => joint;
    Vector3 Back => new(0, anatomy.Body.Top(0, z), z);

    /// <summary>Where the rider's hip is, and what hands and feet hold on to. Only the left ones.</summary>
    public Vector3 Hip => Back + new Vector3(0, HipAboveBack, 0) * unit;
    public Vector3 Hand => Hip + new Vector3(.09f, .15f, .47f) * unit;

    /// <summary>The foot hangs as far down as the body leaves room for the leg.</summary>
    public Vector3 Foot
    {
        get
        {
            for (float spread = 18; spread < 88; spread += 2)
            {
                var (sin, cos) = MathF.SinCos(spread / Rotation.Degrees);
                var foot = Hip + new Vector3(LegReach * sin, -LegReach * cos, .22f) * unit;
                var knee = Hip + new Vector3(LegReach * sin * .55f, -LegReach * cos * .42f, .3f) * unit;
                if (anatomy.Body.Distance(foot) > .13f * unit && anatomy.Body.Distance(knee) > .09f * unit) return foot;
            }
            return Hip + new Vector3(LegReach, 0, .2f) * unit;
        }
    }

    public void Build()
    {
        var colours = new Dictionary<string, string> { ["cloth"] = "#b23a3a", ["trim"] = "#e9b949", ["leather"] = "#6b4128", ["strap"] = "#42281b" };
        anatomy.Palette.Read(new("colors", [], colours.Where(colour => !anatomy.Palette.Has(colour.Key)).ToDictionary(), []));

        float thickness = MathF.Min(1, anatomy.Skeleton[joint].Radius * anatomy.Scale), deep = .25f + .7f * thickness;
        AddCloth("trim", anatomy.Body, .06f, new(.9f, deep, .72f), .2f);
        AddCloth("cloth", anatomy.Body, .1f, new(.82f, deep - .06f, .62f), .2f);
        AddCloth("strap", Trunk(), .075f, new(thickness * 2 + .2f, thickness * 2.3f + .2f, .075f), .03f);

        var seat = new BodyPart("seat", "Saddle", 300, .035f * unit);
        anatomy.Parts.Add(seat);
        void Add(Shape shape, string colour, float seam) => seat.Flesh.Add(new(shape, joint, colour, seam * unit));
        Vector3 At(float up, float forward) => Back + new Vector3(0, up, forward) * unit;
        Add(new Ball(At(.08f, 0), new Vector3(.3f, .15f, .52f) * unit), "leather", .12f);
        Add(new Ball(At(.27f, -.42f), new Vector3(.28f, .2f, .085f) * unit, -15), "leather", .1f);
        Add(new Cone(At(.12f, .42f), At(.4f, .52f), .1f * unit, .055f * unit), "leather", .08f);
        // Where the back falls away in front, the horn stands on a block.
        var front = new Vector3(0, MathF.Min(Back.Y, anatomy.Body.Top(0, z + .38f * unit)) - .05f * unit, z + .38f * unit);
        Add(new Cone(At(.1f, .36f), front, .13f * unit, .17f * unit), "leather", .1f);
        Add(new Ball(At(.45f, .53f), new Vector3(.13f, .05f, .06f) * unit), "trim", .03f);
        AddStirrup(seat);
    }

    /// <summary>The body without its limbs: a girth goes behind a leg, not down it.</summary>
    BodyPart Trunk()
    {
        var trunk = new BodyPart("trunk", anatomy.Body.Mesh, 0, anatomy.Body.Cell);
        trunk.Flesh.AddRange(anatomy.Body.Flesh.Where(flesh => !flesh.Limb));
        return trunk;
    }

    void AddCloth(string colour, BodyPart under, float above, Vector3 half, float round)
    {
        var cloth = new BodyPart(colour, "Saddle", colour == "strap" ? 220 : 210, .06f * unit, under, above * unit);
        cloth.Flesh.Add(new(new Box(Back, half * unit, round * unit), joint, colour, .05f * unit));
        anatomy.Parts.Add(cloth);
    }

    void AddStirrup(BodyPart seat)
    {
        Vector3 foot = Foot - new Vector3(0, .07f, 0) * unit, from = Back + new Vector3(.24f, .1f, .12f) * unit;
        void Tube(Vector3 a, Vector3 b, float radius, string colour) => anatomy.Features.Add(new(
            new("horn", [anatomy.Skeleton[joint].Name], new Dictionary<string, string> { ["c"] = colour, ["n"] = "4", ["fine"] = "1" },
                [new("", [a.X, a.Y, a.Z, radius * unit]), new("", [b.X, b.Y, b.Z, radius * unit])]), seat));
        Tube(from, foot + new Vector3(0, .12f, -.02f) * unit, .022f, "strap");
        Tube(foot - new Vector3(.09f, 0, 0) * unit, foot + new Vector3(.09f, 0, 0) * unit, .035f, "trim");
    }
}
