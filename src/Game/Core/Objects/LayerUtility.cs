namespace PexloGames;

public static class LayerUtility
{
    /// <summary>Null for a number that has none.</summary>
    public static string? LayerName(Layers layer) => Enum.GetName(layer);
}
