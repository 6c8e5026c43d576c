namespace Modeller.Creatures;

/// <summary>
/// How a creature's shape differs from the written one: an animal's at another age, or a person's own build. An animal's joints stay
/// where they are, so that all ages move alike.
/// </summary>
sealed record Growth(float Head, float Snout, float Eyes, float Horns, float Crest, float Limbs, float Tail, float Claws, float Light)
{
    public static readonly Growth Adult = new(1, 1, 1, 1, 1, 1, 1, 1, 1);

    /// <summary>Of people: how broad and how long the face is, how far apart the eyes are.</summary>
    public float Face { get; init; } = 1;
    public float Long { get; init; } = 1;
    public float Apart { get; init; } = 1;

    /// <summary>Of people: how broad shoulders and hips are, and how thick the trunk.</summary>
    public float Wide { get; init; } = 1;
    public float Girth { get; init; } = 1;

    public Growth With(Line line) => new(
        line.Number("head", Head), line.Number("snout", Snout), line.Number("eyes", Eyes), line.Number("horns", Horns),
        line.Number("crest", Crest), line.Number("limbs", Limbs), line.Number("tail", Tail), line.Number("claws", Claws), line.Number("light", Light))
    {
        Face = line.Number("face", Face),
        Long = line.Number("long", Long),
        Apart = line.Number("apart", Apart),
        Wide = line.Number("wide", Wide),
        Girth = line.Number("girth", Girth),
    };

    public float Radius(string joint, float radius, bool limb) =>
        radius * (limb ? Limbs : joint.StartsWith("tail") ? Tail : joint == "skull" ? Head : 1);

    /// <summary>Where a point of the head goes, seen from the skull's joint.</summary>
    public Vector3 OfHead(Vector3 skull, Vector3 point)
    {
        var offset = (point - skull) * Head * new Vector3(Face, Long, 1);
        if (offset.Z > 0) offset.Z *= Snout;
        return skull + offset;
    }

    public Shape OfHead(Vector3 skull, Shape shape) => shape switch
    {
        Cone cone => cone with { From = OfHead(skull, cone.From), To = OfHead(skull, cone.To), FromRadius = cone.FromRadius * Head, ToRadius = cone.ToRadius * Head },
        Ball ball => ball with { Centre = OfHead(skull, ball.Centre), Radii = ball.Radii * Head * new Vector3(Face, Long, Snout) },
        Box box => box with { Centre = OfHead(skull, box.Centre), Half = box.Half * Head * new Vector3(Face, Long, Snout) },
        _ => shape,
    };

    /// <summary>Where a point of a person's trunk or limb goes.</summary>
    public Vector3 OfBody(Vector3 point, bool limb) => point * new Vector3(Wide, 1, limb ? 1 : Girth);

    public Shape OfBody(Shape shape, bool limb)
    {
        float thick = limb ? Limbs : Girth;
        return shape switch
        {
            Cone cone => cone with { From = OfBody(cone.From, limb), To = OfBody(cone.To, limb), FromRadius = cone.FromRadius * thick, ToRadius = cone.ToRadius * thick },
            Ball ball => ball with { Centre = OfBody(ball.Centre, limb), Radii = ball.Radii * new Vector3(thick, 1, thick) },
            Box box => box with { Centre = OfBody(box.Centre, limb) },
            _ => shape,
        };
    }
}
