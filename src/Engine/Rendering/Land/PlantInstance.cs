using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A tree, a rock or a tuft of grass in the layout of the graphics card.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public struct PlantInstance
{
    public Vector3 Place;
    public float Width;

    /// <summary>Of its rotation.</summary>
    public float Cosine, Sine;
    public float Height;

    /// <summary>The share of sunlight that reaches it.</summary>
    public float Lit;

    /// <summary>For trees a colour factor whose alpha is the opacity of a fading tree. For grass the colour of the ground below.</summary>
    public Rgba Tint;
}

/// <summary>Consecutive instances that are drawn together. Those that fade in front of the camera's target have a batch each.</summary>
public readonly record struct PlantBatch(Mesh Mesh, bool IsGrass, bool IsFading, int First, int Count);

/// <summary>A list that is filled again for every picture without allocating.</summary>
sealed class PlantList
{
    /// <summary>How many fit in before it grows.</summary>
    public const int UsualCount = 256;

    PlantInstance[] items = new PlantInstance[UsualCount];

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
