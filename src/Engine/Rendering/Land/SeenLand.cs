using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A piece of ground with its level of detail.</summary>
public readonly record struct SeenChunk(LandChunk Chunk, int Level, float Distance);

/// <summary>The visible part of a terrain: pieces of ground, and plants in groups that are drawn together.</summary>
public sealed class SeenLand
{
    readonly List<SeenChunk> chunks = [];
    readonly List<PlantBatch> batches = [];
    readonly PlantList plants = new();

    public Landscape Landscape { get; internal set; } = null!;

    /// <summary>Sorted from near to far.</summary>
    public ReadOnlySpan<SeenChunk> Chunks => CollectionsMarshal.AsSpan(chunks);
    public ReadOnlySpan<PlantBatch> Batches => CollectionsMarshal.AsSpan(batches);
    public ReadOnlySpan<PlantInstance> Plants => plants.Items;

    internal void Clear()
    {
        chunks.Clear();
        batches.Clear();
        plants.Clear();
    }

    internal void Add(SeenChunk chunk) => chunks.Add(chunk);

    internal void Add(Mesh mesh, bool isGrass, ReadOnlySpan<PlantInstance> some, bool isFading = false)
    {
        if (some.IsEmpty) return;
        batches.Add(new PlantBatch(mesh, isGrass, isFading, plants.Count, some.Length));
        plants.Add(some);
    }

    internal void SortChunks() => chunks.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
}
