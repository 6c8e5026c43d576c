namespace Engine;

/// <summary>
/// Builds the map of walkable ground for its scene, from the terrain, solid static objects and static meshes without a collider. It starts
/// when a path is needed for the first time.
/// </summary>
public sealed class NavSurface : Component
{
    public LayerMask layers = LayerMask.Of("Default", "Terrain", "floor", "Obstacle", "Tree");

    NavMap? map;

    /// <summary>Null while the scene is being loaded.</summary>
    internal NavMap? Map
    {
        get
        {
            if (map is null && Object.Scene is { IsFilling: false }) Bake();
            return map;
        }
    }

    /// <summary>Builds the whole map again. Obstacles do not need this: the map follows them by itself.</summary>
    public void Bake()
    {
        var steps = Object.Scene!.Roots.SelectMany(root => root.GetAllBelow<IBakeStep>()).ToArray();
        foreach (var step in steps) step.PrepareForBake();
        var sources = Gather();

        map = NavBaker.Maps[sources].Copy();
        foreach (var step in steps) step.PostBake();
        NavWorld.Now.CarveAll(map);
    }

    NavSources Gather()
    {
        List<NavSolid> solids = [];
        foreach (var collider in Everything<Collider>())
            if (!collider.isTrigger && !collider.IsCarried && layers.Has(collider.Object.Layer)) collider.AddSolids(solids);
        foreach (var renderer in Everything<MeshRenderer>())
            if (renderer.Object.IsStatic && layers.Has(renderer.Object.Layer) && renderer.Object.Get<Collider>() is null && renderer.Mesh is { } mesh)
                solids.Add(new(mesh, renderer.Object.ToWorld));
        var ground = Everything<Terrain>().Select(terrain => new NavGround(terrain.data, terrain.Object.Position)).FirstOrDefault();
        return new(ground, [.. solids], [.. Everything<NavVolume>().Select(volume => volume.Zone)]);
    }

    IEnumerable<T> Everything<T>() where T : Component =>
        Object.Scene!.Roots.SelectMany(root => root.GetAllBelow<T>()).Where(component => component.IsActive);

    protected internal override void OnEnabled() => NavWorld.Now.Surfaces.Add(this);

    /// <summary>Whoever stays when the area goes looks for new ground.</summary>
    protected internal override void OnDisabled()
    {
        NavWorld.Now.Surfaces.Remove(this);
        foreach (var agent in Crowd.Now.Members) agent.Leave(map);
    }
}
