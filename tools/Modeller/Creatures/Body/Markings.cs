namespace Modeller.Creatures;

/// <summary>
/// What a place on the skin looks like. Belly and Mark are fields: above zero inside. The skin is cut along their zero
/// lines, so that each edge between colours is a clean modelled one. So is Scale, which tells the broad scales of the belly apart.
/// Height runs from -1 under the trunk to 1 on the back.
/// </summary>
readonly record struct Region(float Belly, float Scale, float Mark, float Height, float Limb, Flesh Nearest, float Thickness)
{
    public float MarkBesideBelly => MathF.Min(Mark, -Belly);
}

/// <summary>Belly, stripes, bands and patches, worked out from the flesh below the skin.</summary>
sealed class Markings(Anatomy anatomy, BodyPart part)
{
    readonly float size = anatomy.Skeleton.Root.Radius;

    public Region At(Vector3 place)
    {
        place.X = MathF.Abs(place.X);
        float nearest = 1e9f, trunk = 1e9f, limb = 1e9f, head = 1e9f, thickness = 1, weights = 0, heights = 0;
        Flesh near = part.Flesh[0];
        foreach (var flesh in part.Flesh)
        {
            if (flesh.Cut) continue;
            float distance = flesh.Shape.Distance(place);
            if (distance < nearest) (nearest, near) = (distance, flesh);
            if (flesh.Limb) limb = MathF.Min(limb, distance);
            if (anatomy.Skeleton.Kind(flesh.Joint) is "skull" or "jaw") head = MathF.Min(head, distance);
            if (flesh.Limb || flesh.Shape is not Cone cone) continue;

            float along = cone.Along(place), radius = cone.RadiusAt(along);
            if (distance < trunk) (trunk, thickness) = (distance, radius);
            float weight = MathF.Exp(-10 * distance / size);
            weights += weight;
            heights += weight * Vector3.Dot(place - Vector3.Lerp(cone.From, cone.To, along), Above(cone)) / radius;
        }

        float height = heights / MathF.Max(1e-9f, weights);
        float onLimb = near.Limb ? Curves.Step(.02f, .25f, trunk / size) : 0;
        float mark = part.Name == "jaw" ? -1 : float.Lerp(Mark(place, height), -1, onLimb);
        mark = MathF.Min(mark, MathF.Min((limb - trunk) / size * 3 + .25f, (head - trunk) / size * 4 + anatomy.Pattern.Face));
        float belly = MathF.Min(-(height + Curves.Waves(place * 1.2f) * .06f + anatomy.Pattern.Belly), (limb - trunk) / size + .02f);
        return new(belly, MathF.Sin((place.Z + place.Y) * MathF.Tau / (anatomy.Pattern.Scales * size)), mark, height, onLimb, near, thickness);
    }

    // Across the bone, so that a rising neck has its back behind.
    static Vector3 Above(Cone cone)
    {
        var bone = (cone.To - cone.From).Normalised();
        return (Vector3.UnitY - bone * bone.Y * .8f).Normalised();
    }

    float Mark(Vector3 place, float height)
    {
        var (frequency, amount) = (anatomy.Pattern.Frequency, anatomy.Pattern.Amount);
        float along = place.Z + Curves.Waves(place * .9f) * .2f / frequency;
        return anatomy.Pattern.Kind switch
        {
            "stripes" => MathF.Sin((along + height * .15f) * frequency * MathF.Tau) - 1.02f + amount * Curves.Step(-.3f, .9f, height) * 1.35f,
            "bands" => MathF.Sin(along * frequency * MathF.Tau) - 1.1f + amount * Curves.Step(.1f, .8f, height) * 1.3f,
            "mantle" => height - 1 + amount + .22f * MathF.Sin(along * frequency * MathF.Tau),
            "patches" => Curves.Waves(place * frequency * MathF.Tau) - .75f + amount * Curves.Step(-.5f, .3f, height),
            _ => -1,
        };
    }
}
