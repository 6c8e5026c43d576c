namespace Modeller.Creatures;

/// <summary>Gives each triangle of a skin its one colour.</summary>
sealed class SkinPainter(Anatomy anatomy, BodyPart part, Markings markings)
{
    readonly Palette palette = anatomy.Palette;
    readonly List<Line> areas = [.. anatomy.Features.Select(feature => feature.Line).Where(line => line.Word == "paint" && (line.Arguments.Length < 2 || line.Arguments[1] == part.Name))];

    /// <summary>The pieces of a cut facet share its middle, so that they look like one facet with a line through it.</summary>
    public Paint Colour(Vector3 place, Vector3 outward, Vector3 facet, bool belly, bool marked)
    {
        var region = markings.At(place);
        var paint = region.Nearest.Colour == "hide" ? Hide(facet, belly, marked) : palette[region.Nearest.Colour];
        if (belly && region.Nearest.Colour == "hide" && region.Scale < 0)
            paint = palette.Has("scale") ? palette["scale"] : paint.Toward(palette["side"].Colour, .3f) * .9f;
        foreach (var area in areas)
            if (Covers(area, place, outward)) paint = palette[area.Arguments[0]];
        if (anatomy.IsHuman) return paint;

        // No two scales are quite the same, some are weathered, and large patches are warmer or cooler than the rest.
        float chance = Curves.Chance(facet), light = 1 + (chance - .5f) * .16f - (chance < .12f ? .08f : 0);
        float warmth = .05f * Curves.Waves(facet * 3.1f / anatomy.Skeleton.Root.Radius);
        return paint with { Colour = paint.Colour * light * new Vector3(1 + warmth, 1, 1 - warmth) };
    }

    // "paint COLOUR PART : x y z rx ry rz side"   side: only what faces up (1) or down (-1)
    bool Covers(Line area, Vector3 place, Vector3 outward)
    {
        var point = area.Points[0];
        float side = point.Get(6, 0);
        int head = anatomy.IsHuman ? 0 : anatomy.Skeleton["skull"];
        var middle = anatomy.Grown(head, point.Place);
        float scale = anatomy.IsHuman ? 1 : anatomy.Growth.Head;
        return ((place - middle) / (new Vector3(point[3], point[4], point[5]) * scale)).Length() < 1 && (side == 0 || outward.Y * side > .55f);
    }

    Paint Hide(Vector3 facet, bool belly, bool marked)
    {
        var region = markings.At(facet);
        Paint side = palette["side"], back = palette["back"], mark = palette["mark"];
        if (belly) return palette["belly"].Toward(side.Colour, .22f * Curves.Step(-.8f, -.4f, region.Height));

        var colour = side.Toward(back.Colour, Curves.Step(-.1f, .85f, region.Height));
        float low = Curves.Step(.45f, .05f, facet.Y / MathF.Max(.3f, anatomy.Skeleton.Root.Place.Y));
        var foot = palette.Has("foot") ? palette["foot"] : back.Toward(mark.Colour, .5f);
        var limb = side.Toward(foot.Colour, low * .85f);
        colour = colour.Toward(limb.Colour, region.Limb);
        return marked ? colour.Toward(mark.Colour, .82f) : colour;
    }
}
