namespace Engine;

/// <summary>The fog of the active scene. Cameras use its values when they start to draw.</summary>
public static class Fog
{
    static readonly PerGame<FogState> state = new(() => new FogState());

    public static bool IsOn { get => Now.IsOn; set => Now.IsOn = value; }
    public static FogMode Mode { get => Now.Mode; set => Now.Mode = value; }

    /// <summary>Also the colour of the sky at the horizon, so that distant land fades into it.</summary>
    public static Colour Colour { get => Now.Colour; set => Now.Colour = value; }

    /// <summary>The distance at which linear fog begins.</summary>
    public static float Start { get => Now.Start; set => Now.Start = value; }

    /// <summary>The distance at which linear fog is opaque.</summary>
    public static float End { get => Now.End; set => Now.End = value; }

    /// <summary>For the two exponential modes.</summary>
    public static float Density { get => Now.Density; set => Now.Density = value; }

    /// <summary>A scene's own values replace all changes by code when it becomes active.</summary>
    internal static FogState Now
    {
        get
        {
            var now = state.Value;
            if (now.Scene == Scenes.Active) return now;

            now.Scene = Scenes.Active;
            if (Sky.Now.Alive() is { } sky) sky.GiveFog(now);
            return now;
        }
    }
}

public enum FogMode { Linear = 1, Exponential = 2, ExponentialSquared = 3 }

sealed class FogState
{
    public Scene? Scene;
    public bool IsOn;
    public FogMode Mode = FogMode.ExponentialSquared;
    public Colour Colour = new(0.5f, 0.5f, 0.5f);
    public float Start, End = 300, Density = 0.01f;
}
