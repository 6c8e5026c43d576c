using System.Numerics;

namespace Engine;

/// <summary>The landscapes of the loaded terrains. They are rebuilt when the data of the terrain or the sun's direction changes.</summary>
static class Landscapes
{
    sealed class Entry
    {
        public Landscape? Landscape;
        public TerrainData? Data;
        public Vector3 ToSun;
        public bool IsBeingMade;
    }

    static readonly PerGame<Dictionary<Terrain, Entry>> all = new(() => [], lasting: true);

    /// <summary>Null until it is built. An outdated one is used until the new one is ready.</summary>
    public static Landscape? Of(Terrain terrain, Vector3 toSun)
    {
        var here = all.Value;
        if (!here.TryGetValue(terrain, out var entry))
        {
            foreach (var gone in here.Keys.Where(known => !known.IsAlive).ToArray()) here.Remove(gone);
            here[terrain] = entry = new Entry();
        }
        if ((entry.Data != terrain.data || Vector3.Dot(entry.ToSun, toSun) < 0.9995f) && !entry.IsBeingMade) Make(terrain, entry, toSun);
        return entry.Landscape;
    }

    /// <summary>Starts to build the landscapes of all loaded terrains. Returns true when they are ready.</summary>
    public static bool Prepare()
    {
        if (Pictures.Painter is null) return true;

        bool isReady = true;
        foreach (var terrain in Terrain.All.ToArray()) isReady &= Of(terrain, Air.OfScene().ToSun) is not null && !all.Value[terrain].IsBeingMade;
        return isReady;
    }

    /// <summary>The share of sunlight that reaches a point on the ground, from 0 to 1.</summary>
    public static float SunAt(Vector3 place)
    {
        foreach (var (terrain, entry) in all.Value)
            if (entry.Landscape is { } landscape && terrain.IsAlive && landscape.SunAt(place) is { } sun) return sun;
        return 1;
    }

    static void Make(Terrain terrain, Entry entry, Vector3 toSun)
    {
        var data = terrain.data;
        var corner = terrain.Object.Position;
        entry.IsBeingMade = true;
        entry.Data = data;
        entry.ToSun = toSun;
        var things = StandingOn(corner);
        var meshes = data.TreePrototypes.Select(tree => tree.Model)
            .Concat(data.Details.Where(detail => detail.Prototype.UsesMesh).Select(detail => detail.Prototype.Look))
            .Distinct().ToDictionary(path => path, Mesh.At);
        Background.Run(() => new Landscape(data, corner, toSun, things, path => meshes[path] is { } mesh ? Foliage.Of(mesh) : null), made =>
        {
            entry.Landscape = made;
            entry.IsBeingMade = false;
        }, failure =>
        {
            Log.Error($"The picture of {terrain.Object.Path} cannot be made: {failure}", terrain);
        });
    }

    /// <summary>Static objects, whose shadows are calculated once.</summary>
    static List<ShadowThrower> StandingOn(Vector3 corner)
    {
        List<ShadowThrower> things = [];
        foreach (var renderer in Objects.All<MeshRenderer>())
        {
            if (!renderer.Object.IsStatic || renderer.castsShadows == ShadowMode.Off || renderer.Mesh is not { } mesh) continue;
            var forward = renderer.Object.Forward;
            var up = Vector3.TransformNormal(Vector3.UnitY, renderer.Object.ToWorld);
            things.Add(new ShadowThrower(mesh, renderer.Object.Position - corner, MathF.Atan2(forward.X, forward.Z) * 180 / MathF.PI, up.Length(),
                up.Length()));
        }
        return things;
    }
}
