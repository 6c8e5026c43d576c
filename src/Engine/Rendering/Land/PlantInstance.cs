using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One tree, rock or tuft of grass, as the card takes it.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public struct PlantInstance
{
    public Vector3 Place;
    public float Width;

    /// <summary>Of its heading.</summary>
    public float Cosine, Sine;
    public float Height;

    /// <summary>How much sun reaches it past all that stands around.</summary>
    public float Lit;

    /// <summary>Multiplies a tree's colours; its alpha is what is left of a tree that gives way. Of grass it is the colour of the ground below.</summary>
    public Rgba Tint;
}

/// <summary>Neighbouring instances that are drawn together. Near ones may stand between the camera and what it follows.</summary>
public readonly record struct PlantBatch(Mesh Mesh, bool IsGrass, bool IsNear, int First, int Count);

/// <summary>A list that is filled anew for every picture and keeps its room.</summary>
sealed class PlantList
{
    PlantInstance[] items = new PlantInstance[256];

    public int Count { get; private set; }
    public ReadOnlySpan<PlantInstance> Items => items.AsSpan(0, Count);

    public void Clear() => Count = 0;

    public void Add(in PlantInstance plant)
    {
        if (Count == items.Length) Array.Resize(ref items, Count * 2);
        items[Count++] = plant;
    }

    public void Add(ReadOnlySpan<PlantInstance> plants)
    {
        while (Count + plants.Length > items.Length) Array.Resize(ref items, items.Length * 2);
        plants.CopyTo(items.AsSpan(Count));
        Count += plants.Length;
    }
}
