/*
 * Copies the six global fog values into one immutable value and writes them all back on request,
 * so that a temporary change can be undone. The copy does not follow later changes.
 */
namespace PexloGames;

/// <summary>A copy of the fog settings, for restoring them.</summary>
public readonly record struct SceneFogSettings(bool FogEnabled, FogMode FogMode, Colour FogColor, float FogStartDistance, float FogEndDistance,
    float FogDensity)
{
    public static SceneFogSettings CreateFromRenderSettings() => new(Fog.IsOn, Fog.Mode, Fog.Colour, Fog.Start, Fog.End, Fog.Density);

    public void ApplyToRenderSettings()
    {
        Fog.IsOn = FogEnabled;
        Fog.Mode = FogMode;
        Fog.Colour = FogColor;
        Fog.Start = FogStartDistance;
        Fog.End = FogEndDistance;
        Fog.Density = FogDensity;
    }
}
