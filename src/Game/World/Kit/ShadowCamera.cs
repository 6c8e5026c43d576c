namespace PexloGames;

/// <summary>Applies a prepared shadow map to an area, in addition to the shadows that the engine calculates.</summary>
public sealed partial class ShadowCamera : Component
{
    public Terrain terrain = null!;

    /// <summary>The shadow map: the height of the shadow above the ground.</summary>
    public Texture? updateTexture;

    /// <summary>How soft the edges of the shadow are.</summary>
    public Texture? blurTex;

    /// <summary>The map's value for one unit of height.</summary>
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

    /// <summary>Removes the map, unless the next area has set its own.</summary>
    protected override void OnDisabled()
    {
        if (ShaderGlobals.Values.Texture("_ShadowHeight") == updateTexture) ShaderGlobals.Set("_ShadowHeight", (Texture?)null);
    }
}
