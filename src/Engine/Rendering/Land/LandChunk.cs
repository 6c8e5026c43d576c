using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A vertex of the ground in the layout of the graphics card. Shares are from 0 to 255.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public struct LandVertex
{
    public Vector3 Place;
    public sbyte NormalX, NormalY, NormalZ, Unused;

    /// <summary>The share by which each of the four common layers covers those below it.</summary>
    public byte Coat1, Coat2, Coat3, Coat4;

    /// <summary>The visible share of the sky, the density of trees, and large spots of light and dark.</summary>
    public byte Open, Woods, Spots, Unused1;
}

/// <summary>A square piece of ground with several levels of detail.</summary>
public sealed class LandChunk
{
    public const int Levels = 4;

    public required Bounds Bounds { get; init; }
    public required LandVertex[][] Vertices { get; init; }
    public required ushort[][] Triangles { get; init; }
}
