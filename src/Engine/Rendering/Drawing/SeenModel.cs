namespace Engine;

/// <summary>
/// A mesh with one material, as one camera draws it. The part is the number of the mesh's, or -1 for all of it. Among widgets the
/// queue is the model's turn between them, otherwise the material's. The sun is how much of it reaches whoever walks about, where no
/// shadows are live.
/// </summary>
public readonly record struct SeenModel(Renderer Renderer, Mesh Mesh, int Part, Material Material, float Distance, int Queue, float Sun)
{
    public static int NearestFirst(SeenModel a, SeenModel b) => a.Distance.CompareTo(b.Distance);

    public static int ByQueueThenFarthest(SeenModel a, SeenModel b) =>
        a.Queue != b.Queue ? a.Queue.CompareTo(b.Queue) : b.Distance.CompareTo(a.Distance);
}
