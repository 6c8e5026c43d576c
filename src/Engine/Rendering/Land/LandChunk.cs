using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A corner of the ground as the card takes it. Shares are of 255.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public struct LandVertex
{
    public Vector3 Place;
    public sbyte NormalX, NormalY, NormalZ, Unused;

    /// <summary>How much each of the broad coats covers of those below it.</summary>
    public byte Coat1, Coat2, Coat3, Coat4;

    /// <summary>How much sky is seen from there, how thickly trees stand, and slow spots of light and dark.</summary>
    public byte Open, Woods, Spots, Unused1;
}

/// <summary>A square piece of ground, in several levels of detail.</summary>
public sealed class LandChunk
{
    public const int Levels = 4;

    public required Bounds Bounds { get; init; }
    public required LandVertex[][] Vertices { get; init; }
    public required ushort[][] Triangles { get; init; }
}
