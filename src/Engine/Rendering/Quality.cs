namespace Engine;

/// <summary>The quality level of the graphics, from 0 (no graphics card) to 3 (everything).</summary>
public static class Quality
{
    static readonly PerGame<int> level = new(() => 0, lasting: true);

    /// <summary>From the lowest to the highest. Players see the translations of these names.</summary>
    public static IReadOnlyList<string> Names { get; } = System.Collections.Immutable.ImmutableArray.Create("Low", "Medium", "High", "Ultra");

    public static int Level
    {
        get => level.Value;
        set
        {
            level.Value = Math.Clamp(value, 0, Names.Count - 1);
            Log.Info($"The quality of pictures is {Names[Level]}");
        }
    }
}
