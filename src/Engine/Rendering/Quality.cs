namespace Engine;

/// <summary>How much the picture may cost, in four levels from "no graphics card" to "everything".</summary>
public static class Quality
{
    static readonly PerGame<int> level = new(() => 0, lasting: true);

    /// <summary>From the plainest to the best. They are also the terms under which players read them.</summary>
    public static IReadOnlyList<string> Names { get; } = System.Collections.Immutable.ImmutableArray.Create("Low", "Medium", "High", "Ultra");

    public static int Level
    {
        get => level.Value;
        set => level.Value = Math.Clamp(value, 0, Names.Count - 1);
    }
}
