namespace PexloGames;

/// <summary>A set of layers as an asset, for several components to share.</summary>
public sealed class LayerMaskSO : DataAsset
{
    public LayerMask layerMask;

    public LayerMask LayerMask => layerMask;
}
