using System.Numerics;

namespace Engine;

/// <summary>
/// Converts one type of grass on a terrain to meshes, one for each patch, which replace the terrain's own plants. Its object has to be at
/// the position of the terrain. Vertex colours contain the distance from the foot of the plant and whether the vertex moves in the wind.
/// </summary>
public sealed class TerrainDetailRenderer : Component
{
    public Terrain terrain = null!;
    public int randomSeed;
    public Material targetMaterial = null!;

    /// <summary>The index of the detail layer that it converts.</summary>
    public int targetLayer;
    public ShadowMode shadowCastingMode;

    public void GenerateMesh()
    {
        Object.DestroyAllChildren();
        Generate();
    }

    /// <summary>Adds patches to the existing ones.</summary>
    public void Generate()
    {
        var patches = new DetailPatches(terrain.data.Details[targetLayer]);
        var extent = Vector3.Max(patches.Plant.Bounds.Max, -patches.Plant.Bounds.Min with { Y = 0 });
        float aside = MathF.Max(extent.X, extent.Z) * patches.Prototype.MaxWidth;
        var reach = new Vector3(aside, extent.Y * patches.Prototype.MaxHeight, aside);
        targetMaterial.Set("_Scale", new Vector4(reach, 1));

        Chance.Seed(randomSeed);
        foreach (var mesh in patches.Build((x, y) => PlantAt(patches, x, y, extent.Y, reach), isDrawn: true))
        {
            var patch = DetailPatches.ObjectFor(mesh, Object);
            (patch.Layer, patch.IsStatic) = (Object.Layer, Object.IsStatic);
            patch.Add<MeshHolder>().mesh = mesh;
            var renderer = patch.Add<MeshRenderer>();
            (renderer.SharedMaterial, renderer.castsShadows) = (targetMaterial, shadowCastingMode);
        }
        terrain.drawsTreesAndDetails = false;
    }

    IEnumerable<DetailPatches.Vertex> PlantAt(DetailPatches patches, int x, int y, float top, Vector3 reach)
    {
        var (data, plant, kind) = (terrain.data, patches.Plant, patches.Prototype);
        float u = (x + Chance.Value) / patches.Side, v = (y + Chance.Value) / patches.Side;
        float width = Chance.Range(kind.MinWidth, kind.MaxWidth), height = Chance.Range(kind.MinHeight, kind.MaxHeight);
        var pose = Matrix4x4.CreateScale(width, height, width) * Matrix4x4.CreateRotationY(Chance.Range(0, MathF.Tau));
        var (foot, ground) = (new Vector3(u * data.Size.X, data.HeightAt(u, v), v * data.Size.Z), data.NormalAt(u, v));
        return plant.Positions.Select((corner, i) =>
        {
            var offset = Vector3.Transform(corner, pose);
            var place = foot + offset;
            var normal = Vector3.Lerp(ground, Vector3.UnitY, Numbers.Share(0, top, corner.Y)).Normalised();
            var colour = new Rgba(AsByte(offset.X, reach.X), AsByte(offset.Y, reach.Y), AsByte(offset.Z, reach.Z), plant.Colours[i].A);
            return new DetailPatches.Vertex(place, normal, plant.Uv[i], new(place.X / data.Size.X, place.Z / data.Size.Z), colour);
        });
    }

    static byte AsByte(float offset, float reach) => (byte)(byte.MaxValue * Numbers.Share(-reach, reach, offset));
}
