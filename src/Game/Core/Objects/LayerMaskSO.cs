namespace PexloGames;

/// <summary>A choice of layers that several things share.</summary>
public sealed class LayerMaskSO : DataAsset
{
    public LayerMask layerMask;

    public LayerMask LayerMask => layerMask;
}
