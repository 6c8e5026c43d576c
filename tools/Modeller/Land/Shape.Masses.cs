/*
 * Builds rounded and pointed natural forms from triangles: lumpy balls, cut stones, crystals and
 * leaves. Ball and Stone start from a unit ball out of Sphere.At, reshape it while its radius is
 * still 1, and only then stretch it by the radius and move it to the centre. Crystal hands its
 * outline to Tube, and Leaf sends its pieces through Upward. All of it ends in Triangle, which
 * appends to the shared corner list. Crystal also draws from the shape's own Dice, so moving such
 * a call changes what is built after it.
 */
using static System.MathF;

namespace Modeller.Land;

public sealed partial class Shape
{
    /// <summary>A lumpy ball, flatter below: a clump of leaves, a heap of snow.</summary>
    public void Ball(Vector3 centre, Vector3 radius, int fineness, float lumpy, Paint paint, int seed = 0, float flatBelow = 0.35f)
    {
        var (points, triangles) = Sphere.At(fineness);
        var shaped = new Vector3[points.Length];
        var colours = new Vector3[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            // The lump is one factor per point, not per triangle, so triangles that share a point
            // still meet without gaps.
            var point = points[i] * (1 + lumpy * (Ripples.Scatter(i, seed, 5) * 2 - 1));
            // Flattening happens before the radius is applied: at 0.35 an unlumped lowest point
            // moves from -1 to -0.65 of radius.Y.
            if (point.Y < 0) point.Y *= 1 - flatBelow;
            shaped[i] = centre + point * radius;
            // The colour follows the height on the untouched ball, so lumps and flattening do not
            // shift the gradient.
            colours[i] = paint.At(Curves.Step(-0.6f, 0.95f, points[i].Y + (Ripples.Scatter(i, seed, 9) - 0.5f) * 0.3f));
        }
        for (int i = 0; i < triangles.Length; i += 3)
        {
            int a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
            Triangle(shaped[a], shaped[b], shaped[c], colours[a], colours[b], colours[c]);
        }
    }

    /// <summary>A ball cut by random planes: stone with large calm faces. Faces that look up wear the cover: moss, snow, pale dust.</summary>
    public void Stone(Vector3 centre, Vector3 radius, int fineness, int cuts, Paint paint, Vector3 cover, int seed, float coverFrom = 0.72f)
    {
        var (points, triangles) = Sphere.At(fineness);
        // These dice are local and come from the seed alone, so the cuts repeat for the same seed
        // and leave the shape's Dice where it was.
        var dice = new Dice(seed * 77 + 5);
        // The copy is needed because Sphere hands out shared arrays; cutting them in place would
        // deform later balls too.
        var cut = points.ToArray();
        for (int k = 0; k < cuts; k++)
        {
            // The upward part leans to the positive, so the top is cut more than the underside.
            var plane = Unit(new Vector3(dice.Around(1), dice.Between(-0.5f, 1), dice.Around(1)));
            float depth = dice.Between(0.56f, 0.78f);
            // A point beyond the plane is pushed straight back onto it: at 1.0 with depth 0.7 it
            // moves by 0.3. Points behind the plane stay, and later cuts work on the result of
            // earlier ones.
            for (int i = 0; i < cut.Length; i++) cut[i] -= plane * Math.Max(0, Vector3.Dot(cut[i], plane) - depth);
        }
        for (int i = 0; i < cut.Length; i++) cut[i] = centre + cut[i] * radius;
        for (int i = 0; i < triangles.Length; i += 3)
        {
            Vector3 a = cut[triangles[i]], b = cut[triangles[i + 1]], c = cut[triangles[i + 2]];
            var face = Unit(Vector3.Cross(b - a, c - a));
            // The choice is made per face, so cover ends at an edge: above 0.72 means tilted less
            // than about 44 degrees. Otherwise the paint runs from 0 at the bottom through 0.5 at
            // the centre to 1 at the top, so radius.Y must not be zero.
            Vector3 Colour(Vector3 p) => face.Y > coverFrom ? cover : paint.At((p.Y - centre.Y) / radius.Y * 0.5f + 0.5f) * (1 + 0.06f * face.X);
            Triangle(a, b, c, Colour(a), Colour(b), Colour(c));
        }
    }

    /// <summary>A five-sided crystal with a slanted tip.</summary>
    public void Crystal(Vector3 foot, Vector3 along, float length, float thick, Paint paint)
    {
        along = Unit(along);
        float tip = Dice.Between(0.68f, 0.8f);
        var lean = new Vector3(Dice.Around(0.3f), 0, Dice.Around(0.3f)) * thick;
        // The tube starts a fifth of the length behind the foot, which sinks it into the ground,
        // and its last radius is nearly zero, so the tip needs no lid.
        Tube([foot - along * length * 0.2f, foot + along * length * 0.3f, foot + along * length * tip, foot + along * length + lean],
            [thick * 0.7f, thick, thick * 0.9f, 0.01f], 5, paint);
    }

    /// <summary>An arched leaf, folded along its middle; feathered ones are rows of leaflets, like a fern's.</summary>
    public void Leaf(Vector3 foot, float yaw, LeafForm form, int pieces, Paint paint)
    {
        var ahead = new Vector3(Cos(yaw), 0, Sin(yaw));
        var side = new Vector3(-ahead.Z, 0, ahead.X);
        // The middle line is a parabola: t = 0 is the foot, and t = 1 lies 0.88 lengths ahead and
        // Rise - Droop lengths up.
        Vector3 Along(float t) => foot + ahead * form.Length * (t - 0.12f * t * t) + Vector3.UnitY * form.Length * (form.Rise * t - form.Droop * t * t);
        // A plain leaf is widest near t = 0.39 and keeps a small width at both ends. Min holds the
        // feathered curve at Sin(3), about 0.14, from t = 0.77 on.
        float Width(float t) => form.Width * (form.Feathered ? Sin(Min(1, t * 1.15f + 0.12f) * 3) : Sin(Pow(t, 0.7f) * 3.05f) + 0.04f);
        for (int i = 0; i < pieces; i++)
        {
            float near = i / (float)pieces, far = (i + 1f) / pieces;
            Vector3 a = Along(near), b = Along(far), colourA = paint.At(near), colourB = paint.At(far);
            foreach (int hand in (ReadOnlySpan<int>)[1, -1])
            {
                var outward = side * hand - Vector3.UnitY * form.Fold;
                var normal = Unit(Vector3.UnitY + side * hand * 0.45f + ahead * 0.25f * (near - 0.3f));
                float light = hand > 0 ? 1 : 0.86f;
                if (form.Feathered)
                {
                    // The leaflet points forward past its own piece: with 4 pieces the first one
                    // spans 0 to 0.25 and its tip sits at 0.34.
                    var tip = Along(near + 1.35f / pieces) + outward * Width(near + 0.5f / pieces);
                    Upward(a, b, tip, colourA * light, colourB * light, colourB * light * 1.12f, normal);
                }
                else
                {
                    Vector3 edgeA = a + outward * Width(near), edgeB = b + outward * Width(far);
                    Upward(a, b, edgeB, colourA * light, colourB * light, colourB * light * 1.08f, normal);
                    Upward(a, edgeB, edgeA, colourA * light, colourB * light * 1.08f, colourA * light * 1.08f, normal);
                }
            }
        }
    }

    /// <summary>Leaves are lit from above whichever way their corners run, and are seen from both sides.</summary>
    void Upward(Vector3 a, Vector3 b, Vector3 c, Vector3 colourA, Vector3 colourB, Vector3 colourC, Vector3 normal)
    {
        // Swapping two corners reverses the side the triangle is seen from; their colours must
        // move with them.
        if (Vector3.Dot(Vector3.Cross(b - a, c - a), normal) < 0) (b, c, colourB, colourC) = (c, b, colourC, colourB);
        Triangle(a, b, c, colourA, colourB, colourC, normal);
        // The back keeps the same normal and is only darker, so both sides take light from above.
        // It also doubles the count: a plain piece costs 8 triangles, a feathered one 4.
        Triangle(a, c, b, colourA * 0.8f, colourC * 0.8f, colourB * 0.8f, normal);
    }
}

/// <summary>How a leaf grows: shares of its length, but the width in units.</summary>
public readonly record struct LeafForm(float Length, float Rise, float Droop, float Width, bool Feathered = false, float Fold = 0.35f);
