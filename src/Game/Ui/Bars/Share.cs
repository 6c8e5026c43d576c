namespace PexloGames;

/// <summary>How much of something there is. Of nothing, nothing is there.</summary>
public static class Share
{
    public static float Of(float value, float max) => max == 0 ? 0 : value / max;

    /// <summary>Never less than empty or more than full.</summary>
    public static float Within(float value, float max) => Math.Clamp(Of(value, max), 0, 1);
}
