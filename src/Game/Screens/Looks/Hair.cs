namespace PexloGames;

[ContentRecord]
public struct Hair(Material? hairMaterial, int hairMeshIndex)
{
    public Material? hairMaterial = hairMaterial;

    /// <summary>Below 0 there is no hair.</summary>
    public int hairMeshIndex = hairMeshIndex;
}
