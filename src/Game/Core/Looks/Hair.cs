/*
 * Pairs a hair material with a mesh index; assigning it copies both.
 */
namespace PexloGames;

[ContentRecord]
public struct Hair(Material? hairMaterial, int hairMeshIndex)
{
    public Material? hairMaterial = hairMaterial;

    /// <summary>Negative for no hair.</summary>
    public int hairMeshIndex = hairMeshIndex;
}
