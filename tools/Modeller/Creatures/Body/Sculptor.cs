/*
 * Turns an anatomy into painted, weighted triangle meshes. The static Build makes one instance per
 * call, which skins the parts, then adds the features, gathering all in one Sculpture. A skin
 * starts as a net of half a part, is cut along borders of colours and markings, and is painted
 * triangle by triangle. Sculpture.Part decides where new triangles go, so it is set before each
 * part or feature.
 */
namespace Modeller.Creatures;

/// <summary>Puts skins and features on an anatomy.</summary>
sealed class Sculptor
{
    readonly Anatomy anatomy;
    readonly Sculpture sculpture;
    readonly float detail;

    /// <summary>Detail 1 is the full number of triangles. Build finer ones first.</summary>
    public static List<ModelMesh> Build(Anatomy anatomy, float detail = 1) => new Sculptor(anatomy, detail).Build();

    Sculptor(Anatomy anatomy, float detail)
    {
        this.anatomy = anatomy;
        this.detail = detail;
        // Far models ask for .2 or .25 and so count as coarse, which also skips the cut along
        // scales in AddSkin.
        sculpture = new(anatomy, detail < .5f) { Part = anatomy.Body };
    }

    List<ModelMesh> Build()
    {
        foreach (var part in anatomy.Parts) AddSkin(part);
        foreach (var feature in anatomy.Features)
        {
            sculpture.Part = feature.On;
            FeatureMaker.Add(sculpture, feature);
        }
        return sculpture.Meshes();
    }

    void AddSkin(BodyPart part)
    {
        sculpture.Part = part;
        // Half a part needs half the triangles, as AddBoth mirrors them: 3000 at detail .2 asks
        // for 300.
        var cut = CutNet.Of(part.HalfNet((int)(part.Triangles * detail / 2), Importance));
        CutBetweenColours(cut, part);
        var markings = new Markings(anatomy, part);
        bool hide = part.Flesh.Any(flesh => flesh.Colour == "hide");
        if (hide)
        {
            cut.Cut(place => markings.At(place).Belly);
            if (!sculpture.Coarse) cut.Cut(place => markings.At(place) is { Belly: > 0 } region ? region.Scale : 0);
            if (anatomy.Pattern.Kind != "none") cut.Cut(place => markings.At(place).MarkBesideBelly);
        }

        var net = cut.Net;
        Vertex[] corners = [.. net.Points.Select(place => Corner(part, place))];
        Region[] regions = [.. Enumerable.Range(0, net.Count).Select(i => markings.At(net.Middle(i)))];
        bool[] belly = [.. regions.Select(region => region.Belly > 0)], marked = [.. regions.Select(region => region.Mark > 0)];
        // The limit grows with the square of the thickness: at .5 it is .075 here and .1125 for
        // marks. The painter is given these flags, so islands must go before the loop.
        cut.RemoveIslands(belly, i => .3f * regions[i].Thickness * regions[i].Thickness);
        cut.RemoveIslands(marked, i => .45f * regions[i].Thickness * regions[i].Thickness);

        var painter = new SkinPainter(anatomy, part, markings);
        for (int i = 0; i < net.Count; i++)
        {
            var (a, b, c) = net[i];
            var paint = painter.Colour(net.Middle(i), Vector3.Cross(b - a, c - a).Normalised(), cut.Facets[i], belly[i], marked[i]);
            // Sway belongs to the triangle, not the point: on a border with hide, the same point
            // gets 0 in one triangle and 1 in the next.
            float sway = regions[i].Nearest.Colour == "hide" ? 0 : 1;
            sculpture.AddBoth(Of(0), Of(1), Of(2), paint);

            Vertex Of(int corner) => corners[net.Triangles[i * 3 + corner]] with { Sway = sway };
        }
    }

    // Faces and feet keep more triangles, hips and shoulders bend much.
    float Importance(Vector3 place)
    {
        float weight = anatomy.IsHuman && place.Y > anatomy.Skeleton[anatomy.Skeleton["skull"]].Place.Y ? 6 : 1;
        for (int i = 0; i < anatomy.Skeleton.Count; i++)
        {
            var joint = anatomy.Skeleton[i];
            float distance = Vector3.Distance(place, joint.Place);
            // The largest weight wins, so joints close together do not add up.
            if (anatomy.Skeleton.Kind(i) is "skull" or "ball") weight = MathF.Max(weight, 1 + 5 * Curves.Step(2.4f * joint.Radius, 1.2f * joint.Radius, distance));
            if (anatomy.Skeleton.Kind(i) is "thigh" or "shoulder") weight = MathF.Max(weight, 1 + 3 * Curves.Step(2.2f * joint.Radius, .9f * joint.Radius, distance));
        }
        return weight;
    }

    static void CutBetweenColours(CutNet cut, BodyPart part)
    {
        var colours = part.Flesh.Select(flesh => flesh.Colour).Distinct().ToList();
        if (colours.Count < 2) return;

        // The value is 0 where this colour and the rest are equally near, and positive inside it:
        // .1 deep and .3 from the rest gives .4. Hide needs no turn, as its borders are cut from
        // the other side.
        foreach (string colour in colours.Where(colour => colour != "hide"))
            cut.Cut(place =>
            {
                place.X = MathF.Abs(place.X);
                float inside = 1e9f, outside = 1e9f;
                foreach (var flesh in part.Flesh)
                    if (flesh.Colour == colour) inside = MathF.Min(inside, flesh.Shape.Distance(place));
                    else outside = MathF.Min(outside, flesh.Shape.Distance(place));
                return outside - inside;
            });
    }

    Vertex Corner(BodyPart part, Vector3 place)
    {
        var outward = part.Outward(place, part.Cell * .5f);
        return new(place, outward, default, .12f, Shade(place, outward), anatomy.WeightsAt(part, place));
    }

    // How much of the sky a place sees, from a few steps away from the skin.
    float Shade(Vector3 place, Vector3 outward)
    {
        float hidden = 0, weight = 1, step = anatomy.Skeleton.Root.Radius * .12f;
        for (int i = 1; i < 6; i++, weight *= .62f)
        {
            float free = anatomy.Parts.Where(part => part.Mesh == sculpture.Part.Mesh).Min(part => part.Distance(place + outward * step * i));
            // Over open skin the free distance equals the way gone, so nothing is hidden. If the
            // first step finds only half of it free and the others all, hidden is .5 and the shade
            // 1 - .275 = .725. Nearer steps weigh more.
            hidden += weight * MathF.Max(0, step * i - free) / (step * i);
        }
        return Math.Clamp(1 - hidden * .55f, .25f, 1);
    }
}
