namespace PexloGames;

public static class LayerUtility
{
    /// <summary>The name of a layer, or null if the number has none.</summary>
    public static string? LayerName(Layers layer) => Enum.GetName(layer);
}
