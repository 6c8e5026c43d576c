/*
 * Sends the values of the height fog to global shader variables and switches on the keyword that
 * fits both the height mode and the distance mode. What depends on the camera is sent again before
 * each camera renders, together with the colour. After a change of mode, distances or fogDensity,
 * SetFogParameters has to be called again.
 */
namespace PexloGames;

public enum HeightFogMode { None, Constant, Linear }

/// <summary>Fog over low ground, up to a certain height.</summary>
public sealed class HeightFogController : Component
{
    // Factors for the density, because the shaders calculate with powers of two.
    const float forSquared = 1.2011224f, forExponential = 1.442695f;

    public HeightFogMode heightFogMode = HeightFogMode.Linear;

    /// <summary>From 0 to 0.1.</summary>
    public float heightDensity;

    /// <summary>How the fog grows with the distance.</summary>
    public FogMode fogMode = FogMode.Exponential;
    public Colour fogColor = new(0.5f, 0.5f, 0.5f);

    /// <summary>The height of the fog's surface.</summary>
    public float fogHeight;
    public float fogDensity;

    // Only for linear fog.
    public float fogStartDistance;
    public float fogEndDistance = 1;

    [ByName]
    public void ToggleFog(bool isEnabled)
    {
        if (isEnabled) SetFogParameters();
        else SetKeywords(HeightFogMode.None);
    }

    public void SetFogParameters()
    {
        ShaderGlobals.Set("_HeightFogHeight", fogHeight);
        ShaderGlobals.Set("_HeightFogColor", fogColor);
        // If start and end are nearly equal, 0 replaces the division by almost zero.
        float length = fogEndDistance - fogStartDistance, perUnit = MathF.Abs(length) > 0.0001f ? 1 / length : 0;
        // The last two values describe a falling line: from 10 to 60 they are -0.02 and 1.2, which
        // gives 1 at distance 10 and 0 at 60.
        ShaderGlobals.Set("_SceneFogParams", new Vector4(fogDensity * forSquared, fogDensity * forExponential, -perUnit, fogEndDistance * perUnit));
        ShaderGlobals.Set("_HeightFogDensity", heightDensity);
        SetKeywords(heightFogMode);
    }

    protected override void OnEnabled()
    {
        SetFogParameters();
        HearWhileOn(Camera.Rendering, CameraPreRender);
    }

    void CameraPreRender(Camera camera)
    {
        // Negative while the camera is below the fog's surface; the third value sent is then 1, as
        // it is exactly at the surface.
        float above = camera.Object.Position.Y - fogHeight;
        ShaderGlobals.Set("_HeightFogParams", new Vector4(fogHeight, above, above > 0 ? 0 : 1, heightDensity / 2));
        ShaderGlobals.Set("_HeightFogColor", fogColor);
    }

    /// <summary>
    /// Sets all six keywords each time, so that the one of the former mode goes off. None matches
    /// no pair and clears them all.
    /// </summary>
    void SetKeywords(HeightFogMode mode)
    {
        Set("HEIGHT_FOG_CONSTANT_LINEAR", HeightFogMode.Constant, FogMode.Linear);
        Set("HEIGHT_FOG_CONSTANT_EXP", HeightFogMode.Constant, FogMode.Exponential);
        Set("HEIGHT_FOG_CONSTANT_EXP2", HeightFogMode.Constant, FogMode.ExponentialSquared);
        Set("HEIGHT_FOG_LINEAR_LINEAR", HeightFogMode.Linear, FogMode.Linear);
        Set("HEIGHT_FOG_LINEAR_EXP", HeightFogMode.Linear, FogMode.Exponential);
        Set("HEIGHT_FOG_LINEAR_EXP2", HeightFogMode.Linear, FogMode.ExponentialSquared);

        void Set(string keyword, HeightFogMode height, FogMode distance) => ShaderGlobals.SetKeyword(keyword, mode == height && fogMode == distance);
    }
}
