namespace Engine;

/// <summary>
/// A mesh with one material, as a camera draws it. The part is the index of the mesh's part, or -1 for all of it. Among widgets, the queue
/// is the model's position between them. The sun is the share of sunlight that reaches a character, for cameras without live shadows.
/// </summary>
/// <param name="Left">Its opacity, below 1 while it gives way to what stands behind it.</param>
/// <param name="IsOpening">
/// True for the open part of something built. It is drawn by itself and last, or what stands behind it would be cut in two: animals come later than the
/// solid part.
/// </param>
public readonly record struct SeenModel(Renderer Renderer, Mesh Mesh, int Part, Material Material, float Distance, int Queue, float Sun, float Left = 1,
    bool IsOpening = false)
{
    public bool IsFading => Left < 1 && !Material.IsBlended;

    /// <summary>The opacity of what does not stand between the camera and its target.</summary>
    public float LeftBeside => SightGap.IsBuilt(Renderer.Object) ? 1 : 1 - Material.DitheringBeside;

    /// <summary>True if it gives way only, or most, where it stands between the camera and its target.</summary>
    public bool OpensInPart => SightGap.IsBuilt(Renderer.Object) || Material.DitheringBeside < Material.Dithering;

    /// <summary>The distance by which it is drawn among what is transparent. What is open only in part comes first.</summary>
    public float Depth => IsOpening ? float.NegativeInfinity : IsFading && OpensInPart ? float.PositiveInfinity : Distance;

    public static int NearestFirst(SeenModel a, SeenModel b) => a.Distance.CompareTo(b.Distance);

    public static int ByQueueThenFarthest(SeenModel a, SeenModel b) =>
        a.Queue != b.Queue ? a.Queue.CompareTo(b.Queue) : b.Depth.CompareTo(a.Depth);
}
