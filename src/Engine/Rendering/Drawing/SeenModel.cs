namespace Engine;

/// <summary>A mesh with one material, as one camera draws it. The part is the number of the mesh's, or -1 for all of it.</summary>
public readonly record struct SeenModel(Renderer Renderer, Mesh Mesh, int Part, Material Material, float Distance)
{
    public static int NearestFirst(SeenModel a, SeenModel b) => a.Distance.CompareTo(b.Distance);

    public static int ByQueueThenFarthest(SeenModel a, SeenModel b) =>
        a.Material.renderQueue != b.Material.renderQueue ? a.Material.renderQueue.CompareTo(b.Material.renderQueue) : b.Distance.CompareTo(a.Distance);
}
