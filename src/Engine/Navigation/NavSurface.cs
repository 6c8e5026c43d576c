namespace Engine;

/// <summary>
/// Works out where one can walk in its scene: on the ground, on solid things that stay where they are, and on static meshes without a
/// collider. It does so when somebody first asks for a way.
/// </summary>
public sealed class NavSurface : Component
{
    public LayerMask layers = LayerMask.Of("Default", "Terrain", "floor", "Obstacle", "Tree");

    NavMap? map;

    /// <summary>Null while the scene is still being put together.</summary>
    internal NavMap? Map
    {
        get
        {
            if (map is null && Object.Scene is { IsFilling: false }) Bake();
            return map;
        }
    }

    /// <summary>Looks at everything anew. Obstacles are followed by themselves.</summary>
    public void Bake()
    {
        var steps = Object.Scene!.Roots.SelectMany(root => root.GetAllBelow<IBakeStep>()).ToArray();
        foreach (var step in steps) step.PrepareForBake();
        var sources = Gather();
        foreach (var step in steps) step.PostBake();

        map = NavBaker.Maps[sources].Copy();
        map.SetLinks(Everything<NavLink>().SelectMany(link => link.Crossings));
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
    protected internal override void OnDisabled() => NavWorld.Now.Surfaces.Remove(this);
}
