/*
 * Turns the loose triangles of one Facets part into vertex lists and an index list. The
 * constructor does all the work: it takes three corners at a time, blends their normals with the
 * flat facet's, and hands them to Add, which reuses the index of an equal vertex or appends a new
 * one. Entry n of each vertex list belongs to vertex n, so a new vertex must go into all of them.
 */
namespace Modeller;

/// <summary>Vertices in the format of model files: without duplicates, and packed.</summary>
sealed class CornerBuffer
{
    // The look's soft facets: this much of the whole body's round normal, the rest from the flat facet.
    const float softness = .42f;

    public List<Vector3> Positions { get; } = [];
    public List<Vector3> Normals { get; } = [];
    public List<(ushort R, ushort G, ushort B, ushort Sway)> Colours { get; } = [];
    public List<(ushort Gloss, ushort Shade)> Surfaces { get; } = [];
    public List<(byte A, byte B, byte C, byte D)> Joints { get; } = [];
    public List<(byte A, byte B, byte C, byte D)> Shares { get; } = [];
    public List<ushort> Indices { get; } = [];
    public int Count => Positions.Count;

    readonly Dictionary<Vertex, ushort> known = [];

    public CornerBuffer(Facets part)
    {
        var corners = part.Corners;
        for (int i = 0; i < corners.Count; i += 3)
        {
            var facet = Facet(corners[i].Position, corners[i + 1].Position, corners[i + 2].Position);
            for (int k = i; k < i + 3; k++)
                Indices.Add(Add(corners[k] with { Normal = Soften(corners[k].Normal, facet) }));
        }
    }

    /// <summary>
    /// The factor 100 lengthens the product without turning it, so that tiny triangles leave enough
    /// to normalise.
    /// </summary>
    static Vector3 Facet(Vector3 a, Vector3 b, Vector3 c) => Vector3.Cross((b - a) * 100, (c - a) * 100).Normalised();

    /// <summary>
    /// A body normal that is zero or points away from the facet gives way to the facet's own.
    /// </summary>
    static Vector3 Soften(Vector3 soft, Vector3 facet) =>
        Vector3.Dot(soft, facet) <= 0 ? facet : (soft.Normalised() * softness + facet * (1 - softness)).Normalised();

    ushort Add(Vertex corner)
    {
        if (known.TryGetValue(corner, out ushort index)) return index;

        // An index above 65535 throws here instead of wrapping round to another vertex.
        known[corner] = index = checked((ushort)Count);
        Positions.Add(corner.Position);
        Normals.Add(corner.Normal == Vector3.Zero ? Vector3.UnitY : corner.Normal);
        var light = Modeller.Colours.ToLight(corner.Colour);
        Colours.Add((Pack(light.X), Pack(light.Y), Pack(light.Z), Pack(corner.Sway)));
        Surfaces.Add((Pack(corner.Gloss), Pack(corner.Shade)));
        AddWeights(corner.Weights);
        return index;
    }

    void AddWeights(Weights w)
    {
        // The first share takes what rounding leaves, so that the four sum to 255: .5 and .5
        // become 127 and 128.
        byte Share(float value) => (byte)(value * 255 + .5f);
        byte b = Share(w.Shares.Y), c = Share(w.Shares.Z), d = Share(w.Shares.W), a = (byte)(255 - b - c - d);
        byte Joint(int joint, byte share) => (byte)(share > 0 ? joint : 0);
        Shares.Add((a, b, c, d));
        Joints.Add((Joint(w.A, a), Joint(w.B, b), Joint(w.C, c), Joint(w.D, d)));
    }

    static ushort Pack(float value) => (ushort)Math.Clamp(value * 65535 + .5f, 0, 65535);
}
