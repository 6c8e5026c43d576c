namespace PexloGames;

/// <summary>Gives a land a map of shade that was painted for it, in addition to the shade that the engine finds itself.</summary>
public sealed partial class ShadowCamera : Component
{
    public Terrain terrain = null!;

    /// <summary>How high the shade stands over the ground.</summary>
    public Texture? updateTexture;

    /// <summary>How softly the edges of the shadow end.</summary>
    public Texture? blurTex;

    /// <summary>What one unit of height is on the map.</summary>
    public float heightScale = 1;

    public void CalculateTerrainSizeParams()
    {
        Vector3 size = terrain.data.Size, corner = terrain.Object.Position;
        ShaderGlobals.Set("_TerrainSizeParams", new Vector4(1 / size.X, 1 / size.Z, -corner.X / size.X, -corner.Z / size.Z));
        ShaderGlobals.Set("_HeightShadowScale", heightScale);
    }

    public void SetHeightTex()
    {
        ShaderGlobals.Set("_ShadowHeight", updateTexture);
        ShaderGlobals.Set("_ShadowBlur", blurTex);
    }

    protected override void OnEnabled()
    {
        CalculateTerrainSizeParams();
        SetHeightTex();
    }

    /// <summary>The next land is not shaded by this one's map.</summary>
    protected override void OnDisabled()
    {
        if (ShaderGlobals.Values.Texture("_ShadowHeight") == updateTexture) ShaderGlobals.Set("_ShadowHeight", (Texture?)null);
    }
}
