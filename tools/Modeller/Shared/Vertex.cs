namespace Modeller;

/// <summary>
/// One corner of a triangle. The colour is as seen on a screen; the normal is the soft one of the whole body, or zero for
/// a flat facet; the shade is 1 in the open and less in folds; the sway tells how far the wind moves it. Of a
/// creature it is 0 where the skin has scales.
/// </summary>
record struct Vertex(Vector3 Position, Vector3 Normal, Vector3 Colour, float Gloss, float Shade, Weights Weights, float Sway = 1);

/// <summary>How much up to four joints of a skeleton move a corner.</summary>
record struct Weights(int A, int B, int C, int D, Vector4 Shares)
{
    public static Weights Of(int joint) => new(joint, 0, 0, 0, Vector4.UnitX);

    public static Weights Between(int a, int b, float shareOfB) => new(a, b, 0, 0, new(1 - shareOfB, shareOfB, 0, 0));

    /// <summary>Half way between two that have two joints each. The strongest come first, because simple pictures use only those.</summary>
    public static Weights Halfway(Weights one, Weights other)
    {
        (int Joint, float Share)[] all = [(one.A, one.Shares.X), (other.A, other.Shares.X), (one.B, one.Shares.Y), (other.B, other.Shares.Y)];
        Array.Sort(all, static (a, b) => b.Share.CompareTo(a.Share));
        return new(all[0].Joint, all[1].Joint, all[2].Joint, all[3].Joint, new Vector4(all[0].Share, all[1].Share, all[2].Share, all[3].Share) / 2);
    }

    public readonly Weights Map(Func<int, int> joint) => new(joint(A), joint(B), joint(C), joint(D), Shares);
}

/// <summary>Triangles that share a material, three corners each.</summary>
sealed record Facets(string Material, Vector3 Tint)
{
    public List<Vertex> Corners { get; } = [];
}

/// <summary>What one node of a model shows.</summary>
sealed record ModelMesh(string Name, IReadOnlyList<Facets> Parts)
{
    public int Triangles => Parts.Sum(part => part.Corners.Count) / 3;
    public IEnumerable<Vertex> Corners => Parts.SelectMany(part => part.Corners);

    public ModelMesh Scaled(float scale, string name)
    {
        var parts = Parts.Select(part => new Facets(part.Material, part.Tint)).ToList();
        for (int i = 0; i < parts.Count; i++) parts[i].Corners.AddRange(Parts[i].Corners.Select(corner => corner with { Position = corner.Position * scale }));
        return new(name, parts);
    }
}
