namespace Engine;

/// <summary>The fog of the active scene. Cameras draw it as it is when they begin.</summary>
public static class Fog
{
    static readonly PerGame<FogState> state = new(() => new FogState());

    public static bool IsOn { get => state.Value.IsOn; set => state.Value.IsOn = value; }
    public static FogMode Mode { get => state.Value.Mode; set => state.Value.Mode = value; }
    public static Colour Colour { get => state.Value.Colour; set => state.Value.Colour = value; }

    /// <summary>Where linear fog begins.</summary>
    public static float Start { get => state.Value.Start; set => state.Value.Start = value; }

    /// <summary>Where linear fog hides everything.</summary>
    public static float End { get => state.Value.End; set => state.Value.End = value; }

    /// <summary>Of the other two modes.</summary>
    public static float Density { get => state.Value.Density; set => state.Value.Density = value; }

    internal static FogState Now => state.Value;
}

public enum FogMode { Linear = 1, Exponential = 2, ExponentialSquared = 3 }

sealed class FogState
{
    public bool IsOn;
    public FogMode Mode = FogMode.ExponentialSquared;
    public Colour Colour = new(0.5f, 0.5f, 0.5f);
    public float Start, End = 300, Density = 0.01f;
}
