namespace PexloGames;

public static partial class GraphicsManager
{
    /// <summary>-1 before <see cref="Initialize"/>.</summary>
    public static int currentQualityLevel => level.Value;
}
