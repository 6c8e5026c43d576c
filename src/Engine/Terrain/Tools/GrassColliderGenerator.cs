using System.Numerics;

namespace Engine;

/// <summary>Creates a trigger around every patch of one type of grass when the area is built.</summary>
public sealed class GrassColliderGenerator : Component
{
    /// <summary>The index of the detail layer that gets triggers.</summary>
    public int targetLayerIndex;
    public string colliderLayerName = "SneakGrass", colliderTagName = "SneakGrass";

    /// <summary>The triggers that it has created.</summary>
    [FromCode] public List<SceneObject> gameObjects = [];

    public void Generate()
    {
        foreach (var old in gameObjects) Objects.DestroyNow(old);
        gameObjects.Clear();

        var data = Object.Get<Terrain>()!.data;
        var patches = new DetailPatches(data.Details[targetLayerIndex]);
        var largest = new Vector3(patches.Prototype.MaxWidth, patches.Prototype.MaxHeight, patches.Prototype.MaxWidth);
        foreach (var mesh in patches.Build(PlantAt, isDrawn: false))
        {
            var patch = DetailPatches.ObjectFor(mesh, Object);
            patch.Layer = LayerTable.Index(colliderLayerName);
            patch.Tag = colliderTagName;
            var trigger = patch.Add<MeshCollider>();
            trigger.mesh = mesh;
            trigger.isConvex = true;
            trigger.isTrigger = true;
            gameObjects.Add(patch);
        }

        IEnumerable<DetailPatches.Vertex> PlantAt(int x, int y)
        {
            float u = x / (float)patches.Side, v = y / (float)patches.Side;
            var foot = new Vector3(u * data.Size.X, data.HeightAt(u, v), v * data.Size.Z);
            return patches.Plant.Positions.Select(corner => new DetailPatches.Vertex(foot + corner * largest));
        }
    }
}
