using System.Numerics;

namespace Engine;

/// <summary>The natural ground of a map, if it has any.</summary>
sealed record NavGround(TerrainData Data, Vector3 Corner)
{
    public float HeightAt(float x, float z) =>
        Corner.Y + Data.HeightAt((x - Corner.X) / Data.Size.X, (z - Corner.Z) / Data.Size.Z);
}
