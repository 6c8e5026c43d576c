namespace PexloGames;

// Creates the shadow map. This is slow and happens only when an area is made, not in the game.
partial class ShadowCamera
{
    /// <summary>An orthographic square view. The position is the middle of its near plane.</summary>
    public readonly record struct BoxView(Vector3 Position, Quaternion Rotation, float HalfSize, float Far);

    /// <summary>The width and height of the map in texels.</summary>
    public int resolution = 1024;
    public LayerMask shadowLayers = LayerMask.Everything;
    public float depthBias = 0.1f;

    /// <summary>Adjust the values that shaders read from the map.</summary>
    public float scale = 1, bias, power = 1;
    public Sun? light;

    /// <summary>The smallest view in this direction that contains the whole box.</summary>
    public static BoxView AimCameraAtBoundingBox(Quaternion rotation, Bounds box, float depthBias)
    {
        var seen = box.Through(Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(rotation)));
        return new(Vector3.Transform(seen.Centre with { Z = seen.Min.Z }, rotation), rotation, MathF.Max(seen.Size.X, seen.Size.Y) / 2,
            seen.Size.Z + depthBias);
    }

    /// <summary>Calculates the height of the shadow above every point of the terrain, and applies the new map.</summary>
    [ByName]
    public void UpdateTexture()
    {
        if (light.Alive() is not { } sun) return;

        var land = new Bounds(terrain.Object.Position, terrain.Object.Position + terrain.data.Size);
        var view = AimCameraAtBoundingBox(sun.Object.Rotation, land, depthBias);
        float[,] depths = DepthsSeenIn(view);
        heightScale = 1 / view.Far;
        ShaderGlobals.Set("_ShadowParams", new Vector4(scale, bias, power, 1));
        ShaderGlobals.Set("_LightDirection", new Vector4(-sun.Object.Forward, 0));
        ShaderGlobals.Set("_HeightShadowMatrix", OntoMap(view));

        var pixels = new Rgba[resolution * resolution];
        for (int row = 0; row < resolution; row++)
            for (int column = 0; column < resolution; column++)
            {
                var ground = land.Min + land.Size * new Vector3(Middle(column), 0, Middle(row));
                ground.Y += terrain.HeightAt(ground);
                pixels[row * resolution + column] = new Colour(ShadeOver(ground, land.Max.Y, view, depths) * heightScale, 0, 0);
            }
        updateTexture = new Texture(resolution, resolution, pixels);
        CalculateTerrainSizeParams();
        SetHeightTex();
    }

    /// <summary>Transforms world positions to the range 0 to 1 across the view and along it.</summary>
    static Matrix4x4 OntoMap(BoxView view) =>
        Matrix4x4.CreateTranslation(-view.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(view.Rotation))
        * Matrix4x4.CreateScale(0.5f / view.HalfSize, 0.5f / view.HalfSize, 1 / view.Far) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0);

    float Middle(int texel) => (texel + 0.5f) / resolution;

    /// <summary>The distance at which each ray of the sun hits something.</summary>
    float[,] DepthsSeenIn(BoxView view)
    {
        var depths = new float[resolution, resolution];
        var along = Vector3.Transform(Vector3.UnitZ, view.Rotation);
        for (int y = 0; y < resolution; y++)
            for (int x = 0; x < resolution; x++)
            {
                var from = view.Position + Vector3.Transform(new Vector3(2 * Middle(x) - 1, 2 * Middle(y) - 1, 0) * view.HalfSize, view.Rotation);
                depths[x, y] = Physics.Ray(from, along, out var hit, view.Far, shadowLayers, TriggerRule.Ignore) ? hit.Distance : view.Far;
            }
        return depths;
    }

    /// <summary>Searches upwards from the ground for the height at which the sun is visible.</summary>
    float ShadeOver(Vector3 ground, float top, BoxView view, float[,] depths)
    {
        // Tolerance, so that the ground does not shadow itself between two texels.
        float texel = 2 * view.HalfSize / resolution, slack = depthBias + 2 * texel, step = view.Far / byte.MaxValue, height = 0;
        var toView = Quaternion.Inverse(view.Rotation);
        for (; ground.Y + height < top; height += step)
        {
            var seen = Vector3.Transform(ground + Vector3.UnitY * height - view.Position, toView);
            if (seen.Z <= depths[TexelOf(seen.X), TexelOf(seen.Y)] + slack) break;
        }
        return height;

        int TexelOf(float across) => Math.Clamp((int)((across + view.HalfSize) / texel), 0, resolution - 1);
    }
}
