namespace Modeller.Creatures;

/// <summary>The triangles of a creature while it is built, by mesh and material.</summary>
sealed class Sculpture(Anatomy anatomy, bool coarse)
{
    static readonly Vector3 mirror = new(-1, 1, 1);
    readonly Dictionary<(string Mesh, string Material), Facets> facets = [];

    public Anatomy Anatomy => anatomy;
    /// <summary>Built to be seen from far: small things are left out.</summary>
    public bool Coarse => coarse;
    /// <summary>The part that new triangles belong to.</summary>
    public required BodyPart Part { get; set; }

    /// <summary>The materials of a mesh stand in the order in which the game numbers them.</summary>
    public List<ModelMesh> Meshes() =>
        [.. facets.GroupBy(part => part.Key.Mesh).Select(mesh => new ModelMesh(mesh.Key, [.. mesh.OrderBy(part => anatomy.Palette.NumberOf(part.Key.Material)).Select(part => part.Value)]))];

    /// <summary>A triangle with corners of their own; the paint counts, their colour does not.</summary>
    public void Add(Vertex a, Vertex b, Vertex c, Paint paint)
    {
        // The game gives a player's body its materials by number, so what keeps its colour is a mesh of its own.
        string mesh = anatomy.Palette.HasMaterials && Part.Mesh == "Body" && paint.Material == Palette.Fixed ? "Details" : Part.Mesh;
        var key = (mesh, paint.Material);
        if (!facets.TryGetValue(key, out var part)) facets[key] = part = new(paint.Material, anatomy.Palette.TintOf(paint.Material));
        part.Corners.AddRange([a with { Colour = paint.Colour }, b with { Colour = paint.Colour }, c with { Colour = paint.Colour }]);
    }

    /// <summary>A flat triangle.</summary>
    public void Add(Vector3 a, Vector3 b, Vector3 c, Paint paint, Weights weights, float gloss = .1f, float shade = 1) =>
        Add(Corner(a, weights, gloss, shade), Corner(b, weights, gloss, shade), Corner(c, weights, gloss, shade), paint);

    /// <summary>A triangle on the left and its mirror image on the right.</summary>
    public void AddBoth(Vertex a, Vertex b, Vertex c, Paint paint)
    {
        if (Part.Side != Side.Right) Add(a, b, c, paint);
        if (Part.Side != Side.Left) Add(Mirrored(a), Mirrored(c), Mirrored(b), paint);
    }

    public void AddBoth(Vector3 a, Vector3 b, Vector3 c, Paint paint, Weights weights, float gloss = .1f, float shade = 1) =>
        AddBoth(Corner(a, weights, gloss, shade), Corner(b, weights, gloss, shade), Corner(c, weights, gloss, shade), paint);

    public static Vertex Corner(Vector3 place, Weights weights, float gloss = .1f, float shade = 1) => new(place, Vector3.Zero, Vector3.Zero, gloss, shade, weights);

    Vertex Mirrored(Vertex corner) => corner with { Position = corner.Position * mirror, Normal = corner.Normal * mirror, Weights = anatomy.Skeleton.Mirrored(corner.Weights) };
}
