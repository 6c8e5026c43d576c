namespace PexloGames;

// Painting the map. It is slow, and done once for a land: the game only shows the result.
partial class ShadowCamera
{
    /// <summary>A square view without perspective. Its place is the middle of its near side.</summary>
    public readonly record struct BoxView(Vector3 Position, Quaternion Rotation, float HalfSize, float Far);

    /// <summary>Texels along each side of the map.</summary>
    public int resolution = 1024;
    public LayerMask shadowLayers = LayerMask.Everything;
    public float depthBias = 0.1f;

    /// <summary>For shaders that bend what the map says.</summary>
    public float scale = 1, bias, power = 1;
    public Sun? light;

    /// <summary>The smallest view from that direction that holds all of the box.</summary>
    public static BoxView AimCameraAtBoundingBox(Quaternion rotation, Bounds box, float depthBias)
    {
        var seen = box.Through(Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(rotation)));
        return new(Vector3.Transform(seen.Centre with { Z = seen.Min.Z }, rotation), rotation, MathF.Max(seen.Size.X, seen.Size.Y) / 2, seen.Size.Z + depthBias);
    }

    /// <summary>Finds for every spot of the land how high the shade stands there, and shows the new map.</summary>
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

    /// <summary>From the world to 0..1 across the view and along it.</summary>
    static Matrix4x4 OntoMap(BoxView view) =>
        Matrix4x4.CreateTranslation(-view.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(view.Rotation))
        * Matrix4x4.CreateScale(0.5f / view.HalfSize, 0.5f / view.HalfSize, 1 / view.Far) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0);

    float Middle(int texel) => (texel + 0.5f) / resolution;

    /// <summary>How far each ray of the sun gets.</summary>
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

    /// <summary>Goes up from the ground until the sun is seen.</summary>
    float ShadeOver(Vector3 ground, float top, BoxView view, float[,] depths)
    {
        // Ground does not shade itself from one texel to the next.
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
