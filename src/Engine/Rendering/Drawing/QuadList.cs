using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A vertex of a flat shape in the world, such as a particle, a line or a mark on the ground.</summary>
public readonly record struct QuadVertex(Vector3 Place, Vector2 Uv, Rgba Colour);

/// <summary>Consecutive quads of one renderer. Without a renderer they are marks on the ground.</summary>
public readonly record struct QuadBatch(Renderer? Renderer, Material Material, int First, int Count, float Distance, int Queue);

/// <summary>Implemented by renderers that create new quads for each camera.</summary>
interface IDrawsQuads
{
    void Draw(CameraView view, QuadList into);
}

/// <summary>The quads of one picture. Their four vertices go around them.</summary>
public sealed class QuadList
{
    readonly List<QuadVertex> vertices = [];
    readonly List<QuadBatch> batches = [];

    public ReadOnlySpan<QuadVertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    /// <summary>Sorted by render queue, then from far to near.</summary>
    public ReadOnlySpan<QuadBatch> Batches => CollectionsMarshal.AsSpan(batches);

    internal void Clear()
    {
        vertices.Clear();
        batches.Clear();
    }

    /// <summary>Combines all quads since the last batch into a new one.</summary>
    internal void Close(Renderer? renderer, Material material, float distance, int? queue = null)
    {
        int first = batches.Count == 0 ? 0 : batches[^1].First + batches[^1].Count;
        if (vertices.Count > first) batches.Add(new(renderer, material, first, vertices.Count - first, distance, queue ?? material.renderQueue));
    }

    internal void Sort() => batches.Sort(static (a, b) => a.Queue != b.Queue ? a.Queue.CompareTo(b.Queue) : b.Distance.CompareTo(a.Distance));

    /// <summary>Adds a quad. The two directions have half its width and height.</summary>
    internal void Add(Vector3 middle, Vector3 across, Vector3 along, Rgba colour)
    {
        vertices.Add(new(middle - across + along, new(0, 0), colour));
        vertices.Add(new(middle + across + along, new(1, 0), colour));
        vertices.Add(new(middle + across - along, new(1, 1), colour));
        vertices.Add(new(middle - across - along, new(0, 1), colour));
    }

    internal void Add(in QuadVertex a, in QuadVertex b, in QuadVertex c, in QuadVertex d)
    {
        vertices.Add(a);
        vertices.Add(b);
        vertices.Add(c);
        vertices.Add(d);
    }
}
