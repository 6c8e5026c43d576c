namespace Modeller.Creatures;

/// <summary>How a creature's shape differs at an age from its grown-up one. The joints stay where they are, so that all ages move alike.</summary>
sealed record Growth(float Head, float Snout, float Eyes, float Horns, float Crest, float Limbs, float Tail, float Claws, float Light)
{
    public static readonly Growth Adult = new(1, 1, 1, 1, 1, 1, 1, 1, 1);

    public Growth With(Line line) => new(
        line.Number("head", Head), line.Number("snout", Snout), line.Number("eyes", Eyes), line.Number("horns", Horns),
        line.Number("crest", Crest), line.Number("limbs", Limbs), line.Number("tail", Tail), line.Number("claws", Claws), line.Number("light", Light));

    public float Radius(string joint, float radius, bool limb) =>
        radius * (limb ? Limbs : joint.StartsWith("tail") ? Tail : joint == "skull" ? Head : 1);

    /// <summary>Where a point of the head goes, seen from the skull's joint.</summary>
    public Vector3 OfHead(Vector3 skull, Vector3 point)
    {
        var offset = (point - skull) * Head;
        if (offset.Z > 0) offset.Z *= Snout;
        return skull + offset;
    }

    public Shape OfHead(Vector3 skull, Shape shape) => shape switch
    {
        Cone cone => cone with { From = OfHead(skull, cone.From), To = OfHead(skull, cone.To), FromRadius = cone.FromRadius * Head, ToRadius = cone.ToRadius * Head },
        Ball ball => ball with { Centre = OfHead(skull, ball.Centre), Radii = ball.Radii * Head * new Vector3(1, 1, Snout) },
        Box box => box with { Centre = OfHead(skull, box.Centre), Half = box.Half * Head * new Vector3(1, 1, Snout) },
        _ => shape,
    };
}
